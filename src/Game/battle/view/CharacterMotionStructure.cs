/*
 * Gives each motion that an effect can name the key under which its pose is stored. MotionDics is
 * filled once, when the class is initialised, by running Key over all members of MotionType. Key
 * takes an exception from others first and otherwise builds the key from the member's name. Both
 * the spelling and the order of the enum members therefore decide the result.
 */
namespace Vorn.Battle;

/// <summary>What a member of the party can do, as effects name it.</summary>
public enum MotionType
{
    /// <summary>
    /// The order matters: Key compares members by position, so one that is inserted or moved can
    /// change whether keys begin with a small letter.
    /// </summary>
    Default00,
    Default01,
    Damage00,
    Down00,
    Dying00,
    LeftAttack01,
    LeftAttack00,
    Ready00,
    RightAttack01,
    RightAttack00,
    SkillReady01,
    SkillReady00,
    Win00,
    SkillActivate00,
    Spin00,
    Spin01,
    fingerUp,
    FingerUp00,
    FingerUp01,
    HandsUp00,
    HandsUpB00,
    Laugh00,
    Laugh01,
    Surprise00,
    WalkB00,
    WalkL00,
    WalkL01,
    WalkL02,
    Idle00,
    Default02,
    DamageR00,
    DyingR00,
    LeftAttackR00,
    ReadyR00,
    WinR00,
    WalkB01,
    WalkB02,
    WalkR00,
    WalkR01,
    WalkR02,
    IdleR00,
    CloseEyes00,
    CloseEyesL00,
    CloseEyesR00,
    Fall00,
    LookLeft00,
    Wink00,
    LookDownB00,
    FallR00,
    SpinningAttack,
    Spin,
    MagicArmorAttack,
    MagicArmorAttackR,
    SpinBeforeWin,
    HandsUpLeft,
    ThreeCheers,
    Laugh,
    RideOnJump,
    CheersBack,
}

/// <summary>The keys of the poses that a member of the party has.</summary>
public static class CharacterMotionStructure
{
    /// <summary>
    /// Some of these, such as KeyMove, KeyBackMove and KeyPunch, belong to no MotionType and are
    /// not found through MotionDics.
    /// </summary>
    public const string KeyDefault = "default",
        KeyReady = "ready",
        KeyMove = "move",
        KeyBackMove = "backMove",
        KeyReadyRightAttack = "readyRightAttack",
        KeyRightAttack = "rightAttack",
        KeyReadyLeftAttack = "readyLeftAttack",
        KeyLeftAttack = "leftAttack",
        KeyReadyMagic = "readyMagic",
        KeySkillReady = "skillReady",
        KeySkillActivate = "skillActivate",
        KeyDamage = "damage",
        KeyDefend = "defend",
        KeyDown = "down",
        KeyWin = "win",
        KeyDying = "dying",
        KeyPunch = "punch",
        KeySpin = "Spin",
        KeySpinningAttack = "SpinningAttack";

    /// <summary>Keys that differ from their motion's name by more than a small first letter.</summary>
    static readonly Dictionary<MotionType, string> others = new()
    {
        [MotionType.Default00] = KeyDefault,
        [MotionType.Damage00] = KeyDamage,
        [MotionType.Down00] = KeyDown,
        [MotionType.Dying00] = KeyDying,
        [MotionType.LeftAttack01] = KeyLeftAttack,
        [MotionType.LeftAttack00] = KeyReadyLeftAttack,
        [MotionType.Ready00] = KeyReady,
        [MotionType.RightAttack01] = KeyRightAttack,
        [MotionType.RightAttack00] = KeyReadyRightAttack,
        [MotionType.SkillReady00] = KeySkillReady,
        [MotionType.Win00] = KeyWin,
        [MotionType.SkillActivate00] = KeySkillActivate,
        [MotionType.Spin00] = "firstSpin",
        [MotionType.Spin01] = "latterSpin",
    };

    /// <summary>
    /// Must stay below others: static fields are initialised from top to bottom, and Key would meet
    /// a null table if this ran first.
    /// </summary>
    public static readonly IReadOnlyDictionary<MotionType, string> MotionDics = Enum.GetValues<MotionType>().ToDictionary(m => m, Key);

    static string Key(MotionType motion)
    {
        // Asked before the rule by name, which would turn Default00 into "default00" in place of
        // "default".
        if (others.TryGetValue(motion, out string? key))
            return key;
        string name = motion.ToString();
        // Two stretches of the enum get a small first letter: HandsUp00 gives "handsUp00" and
        // WinR00 gives "winR00", while Laugh00, WalkB01 and Spin keep their names unchanged.
        return motion is <= MotionType.HandsUpB00 or (>= MotionType.Default02 and <= MotionType.WinR00)
            ? char.ToLowerInvariant(name[0]) + name[1..]
            : name;
    }
}
