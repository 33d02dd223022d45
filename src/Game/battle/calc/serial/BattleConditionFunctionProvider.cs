/*
 * Turns a condition type into a new object that carries out that condition, with one provider for
 * ordinary conditions and one for conditions of the whole battle. Both work alike: a static table
 * maps the type to a small factory, and the lookup method calls that factory on each request. They
 * differ when a type has no line: the first hands out a NonConditionFunction, the second hands out
 * null. Callers reach a provider through the two static management classes, which ask
 * ProviderManager for it. The tables belong to the classes, not to the instances, and are only
 * read once they are filled.
 */
using Serial;
using Vorn.Defaine;
using static Vorn.Defaine.ConditionType;

namespace Vorn.Battle;

/// <summary>Which class stands behind which condition in this title. Whoever builds a condition adds its line.</summary>
public sealed class BattleConditionFunctionProvider
{
    /// <summary>
    /// The values are factories and not finished objects, so filling the table constructs no
    /// condition, and two requests for the same type don't share an object. Several types may lead
    /// to one class: WallBody1 to WallBody4 each make their own WallBodyConditionFunction, which is
    /// not told here for which type it was made. DarkCloud makes an EnemyEffectConditionFunction,
    /// so the class can't be derived from the name of the type. A second line for the same type
    /// raises no error: the index form of the initializer overwrites, and the later line wins.
    /// </summary>
    static readonly Dictionary<ConditionType, Func<BattleConditionFunction>> functions = new()
    {
        [Defend] = () => new DefendConditionFunction(),
        [Escaping] = () => new EscapingConditionFunction(),
        [Escape] = () => new EscapeConditionFunction(),
        [Dying] = () => new DyingConditionFunction(),
        [UnableFight] = () => new UnableFightConditionFunction(),
        [Silence] = () => new SilenceConditionFunction(),
        [Sleep] = () => new SleepConditionFunction(),
        [Paralysis] = () => new ParalysisConditionFunction(),
        [Blind] = () => new BlindConditionFunction(),
        [Poison] = () => new PoisonConditionFunction(),
        [Mineralization] = () => new MineralizationConditionFunctionQelt(),
        [Confusion] = () => new ConfusionConditionFunction(),
        [Transparent] = () => new TransparentConditionFunction(),
        [Blink] = () => new BlinkConditionFunction(),
        [Heist] = () => new HeistConditionFunction(),
        [Slow] = () => new SlowConditionFunction(),
        [Stop] = () => new StopConditionFunction(),
        [Brave] = () => new BraveConditionFunction(),
        [Proteus] = () => new ProteusConditionFunction(),
        [Barthunder] = () => new BarthunderConditionFunction(),
        [Barfire] = () => new BarfireConditionFunction(),
        [Barcold] = () => new BarcoldConditionFunction(),
        [Barmagic] = () => new BarmagicConditionFunction(),
        [BarAll] = () => new BarAllConditionFunction(),
        [Regeneration] = () => new RegenerationConditionFunction(),
        [Aging] = () => new AgingConditionFunction(),
        [Zombie] = () => new ZombieConditionFunction(),
        [Giant] = () => new GiantConditionFunction(),
        [Aura] = () => new AuraConditionFunction(),
        [Wall] = () => new WallConditionFunction(),
        [DarkCloud] = () => new EnemyEffectConditionFunction(),
        [Child] = () => new ChildConditionFunction(),
        [Frog] = () => new FrogConditionFunction(),
        [Pig] = () => new PigConditionFunction(),
        [Doom] = () => new DoomConditionFunctionQelt(),
        [SlowlyMineralization] = () => new SlowlyMineralizationConditionFunction(),
        [Curse] = () => new CurseConditionFunction(),
        [Slip] = () => new SlipConditionFunction(),
        [MagneticForce] = () => new MagneticForceConditionFunction(),
        [Rivodido] = () => new RivodidoConditionFunction(),
        [Bersak] = () => new BersakConditionFunction(),
        [Reflex] = () => new ReflexConditionFunctionQelt(),
        [Hide] = () => new HideConditionFuncition(),
        [Lie] = () => new LieConditionFunction(),
        [Patience] = () => new PatienceConditionFunction(),
        [PhysicalInvalidation] = () => new PhysicalInvalidationConditionFunction(),
        [Jump] = () => new JumpConditionFunctionQelt(),
        [Accumulate] = () => new AccumulateConditionFunction(),
        [Tying] = () => new TyingConditionFunction(),
        [Protect] = () => new ProtectConditionFunction(),
        [HideDying] = () => new HideDyingConditionFunction(),
        [Pair] = () => new PairConditionFunction(),
        [PairSkill] = () => new PairSkillConditionFunction(),
        [Invincible] = () => new InvincibleConditionFunction(),
        [ProtectedTarget] = () => new ProtectedTargetConditionFunction(),
        [ProtectDying] = () => new ProtectDyingConditionFunction(),
        [Mysteregg] = () => new MystereggConditionFunction(),
        [GeasRing] = () => new GeasRingConditionFunction(),
        [AlwaysHit] = () => new AlwaysHitConditionFunction(),
        [AlwaysHitReverse] = () => new AlwaysHitReverseConditionFunction(),
        [Manipulate] = () => new ManipulateConditionFunction(),
        [ElementalPower] = () => new ElementalPowerConditionFunction(),
        [DragonKiss] = () => new DragonKissConditionFunction(),
        [Quick] = () => new QuickConditionFunction(),
        [MagicSword] = () => new MagicSwordConditionFunction(),
        [Catch] = () => new CatchConditionFunction(),
        [Circle] = () => new CircleConditionFunction(),
        [Withdraw] = () => new WithdrawalConditionFunction(),
        [EnemyManipulate] = () => new EnemyManipulateConditionFunction(),
        [Throb] = () => new ThrobConditionFunction(),
        [Mute] = () => new MuteConditionFunction(),
        [Song] = () => new SongConditionFunction(),
        [TakenSong] = () => new TakenSongConditionFunction(),
        [Stalker] = () => new StalkerConditionFunction(),
        [Panthera] = () => new PantheraConditionFunction(),
        [WallBody1] = () => new WallBodyConditionFunction(),
        [WallBody2] = () => new WallBodyConditionFunction(),
        [WallBody3] = () => new WallBodyConditionFunction(),
        [WallBody4] = () => new WallBodyConditionFunction(),
        [ShellDying] = () => new ShellDyingConditionFunctionQelt(),
        [NonDead] = () => new NonDeadConditionFunction(),
    };

    /// <summary>
    /// A live view of the table's keys, not a copy. It holds only types with a line above; a type
    /// missing here still gets an object from GetBattleConditionFunction, namely the
    /// NonConditionFunction.
    /// </summary>
    internal static IReadOnlyCollection<ConditionType> Known => functions.Keys;

    /// <summary>Always a new one; a condition without a class of its own does nothing by itself.</summary>
    public BattleConditionFunction GetBattleConditionFunction(ConditionType conditionType) =>
        functions.TryGetValue(conditionType, out var make) ? make() : new NonConditionFunction();
}

/// <summary>The classes of the running title.</summary>
public static class BattleConditionFunctionManagement
{
    /// <summary>
    /// Nothing is cached here: each access asks ProviderManager again, so the answer follows
    /// whatever it gives at that moment.
    /// </summary>
    public static BattleConditionFunctionProvider currentProvider => ProviderManager.Instance.Rules<BattleConditionFunctionProvider>();
}

/// <summary>The same for conditions of the whole battle; null for those that this title does not have, silence among them.</summary>
public sealed class BattleFieldConditionFunctionProvider
{
    /// <summary>
    /// Keyed by FieldConditionType, so Quick here is not the Quick of the table above: this one
    /// makes a QuickFieldConditionFunction, the other a QuickConditionFunction. A new kind needs
    /// its line here, or the lookup has nothing to make.
    /// </summary>
    static readonly Dictionary<FieldConditionType, Func<BattleFieldConditionFunction>> functions = new()
    {
        [FieldConditionType.Golem] = () => new GolemFieldConditionFunction(),
        [FieldConditionType.Quick] = () => new QuickFieldConditionFunction(),
    };

    /// <summary>
    /// GetValueOrDefault gives null for a missing key, and the ?. then skips the call, so no
    /// exception arises. Golem gives a new GolemFieldConditionFunction on each request. The caller
    /// has to test for null, unlike with the method of the same name in
    /// BattleConditionFunctionProvider, which gives an object for any type.
    /// </summary>
    public BattleFieldConditionFunction? GetBattleConditionFunction(FieldConditionType conditionType) =>
        functions.GetValueOrDefault(conditionType)?.Invoke();
}

/// <summary>
/// Shares the property name currentProvider with BattleConditionFunctionManagement, so the class
/// named at the call decides which of the two tables is asked.
/// </summary>
public static class BattleFieldConditionFunctionManagement
{
    public static BattleFieldConditionFunctionProvider currentProvider =>
        ProviderManager.Instance.Rules<BattleFieldConditionFunctionProvider>();
}
