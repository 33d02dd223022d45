/*
 * Lets images of a unit take blows in its place and draws them. The conditions of this kind on one
 * unit share a single Images object and keep their RemainingNumber equal when a new one joins.
 * After an act the number is compared with the unit's BlinkCopiedCount, and a lower one takes
 * images away. Only the first condition in the unit's list drives the drawing, and the last to be
 * removed clears it.
 */
using System.Numerics;
using Engine;
using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Battle;

/// <summary>Images of the bearer that blows hit in his place. All conditions of this kind share them.</summary>
public sealed partial class BlinkConditionFunction : BattleConditionFunction
{
    const int maxCount = 3;
    Images images = null!;

    IEnumerable<BlinkConditionFunction> All => BattleUnitData.BattleUnitDataInfo.BattleConditionFunction.OfType<BlinkConditionFunction>();
    bool IsLeading => BattleUnitData.BattleUnitDataInfo.BattleConditionFunction.Find(f => f is BlinkConditionFunction) == this;

    protected override void Start()
    {
        RemainingNumber = Condition.UntilValue;
        // This must run before the new condition is in the unit's list, or the first one would
        // find itself here and take its own null images. Joining adds up to the cap: 2 left and 2
        // new give 3, and all get that number.
        if (All.FirstOrDefault() is { } earlier)
        {
            (images, RemainingNumber) = (earlier.images, Math.Min(maxCount, earlier.RemainingNumber + Condition.UntilValue));
            foreach (var other in All)
                other.RemainingNumber = RemainingNumber;
        }
        else
            images = new(BattleUnitData);
        BattleUnitData.SetBlinkCopiedCount(Math.Max(BattleUnitData.BlinkCopiedCount, Condition.UntilValue));
    }

    /// <summary>A blow that hit an image takes it away.</summary>
    public override void ActEndUpdate()
    {
        // With 3 images shown and 2 remaining, the shown count falls to 2. At 0 all conditions of
        // the kind are marked together, since none has an image left.
        if (RemainingNumber >= BattleUnitData.BlinkCopiedCount)
            return;
        BattleUnitData.SetBlinkCopiedCount(RemainingNumber);
        if (RemainingNumber > 0)
            return;
        foreach (var one in All)
            one.isRemove = true;
    }

    public override void ActEndTargetedUpdate() => ActEndUpdate();

    public override void Remove()
    {
        // The count includes this condition while it is still listed, so 1 means that nobody else
        // needs the images.
        if (All.Count() == 1)
        {
            BattleUnitData.SetBlinkCopiedCount(0);
            images.Clear();
        }
        if (IsDown)
            BattleUtility.RemoveAllConditions(BattleUnitData, ConditionType.Blink);
    }

    /// <summary>
    /// Without a staged act nothing is turned away, and the base still has its say after the blink
    /// check.
    /// </summary>
    protected override bool IsInvalid(Ability ability) => StagedAct is { } act && IsInvalidAttack(act) && base.IsInvalid(ability);

    /// <summary>Some weapons and arts find him all the same.</summary>
    public bool IsInvalidAttack(BattleActData act) =>
        RemainingNumber != 0 && !BattleProviderManager.GetSerialBattleUtility().CantInvalidBlinkAct(act);

    protected override void EntityUpdate()
    {
        // The images are shared, so a second caller would add the frame's time twice and make them
        // flicker faster.
        if (IsLeading)
            images.Update();
    }

    /// <summary>For whoever moves the bearer between two frames.</summary>
    public void UpdateEntityTransform() => images.Place();

    /// <summary>What is seen of them: flickering figures behind the true one.</summary>
    sealed partial class Images(BattleUnitData unit)
    {
        const float flicker = 1 / 15f,
            step = 8;
        static readonly Prop override1 = "_Override1";

        readonly LiveList<MeshView> copies = new();
        float time;
        bool isSeen = true;

        public void Update()
        {
            if (unit.BattleUnitDataInfo.BattleSpriteEntity is not { characterSR: { } original })
                return;
            bool isAtHome = unit.BattleUnitDataInfo.BattleSpriteEntity is BattleEnemyEntity { HasOtherSide: true };
            // An enemy with another side shows none: the count of 0 makes the loop below destroy
            // the copies that exist.
            int count = isAtHome ? 0 : unit.BlinkCopiedCount;
            while (copies.Count > count)
                RemoveLast();
            while (copies.Count < count)
            {
                var copy = new Node("image", original.Node.Parent) { Layer = original.Node.Layer }.Add<MeshView>();
                // A material of its own lets each copy have its override set to 0 below, apart
                // from the bearer's.
                copy.Material = (Material)original.material.Clone();
                copies.Add(copy);
            }
            // Only one period is subtracted, so the rest of the time carries over: shown for 1/15
            // second, hidden for 1/15.
            if ((time += Clock.Delta) >= flicker)
                (time, isSeen) = (time - flicker, !isSeen);
            foreach (var copy in copies)
            {
                (copy.Mesh, copy.Enabled) = (original.MeshRenderer.Mesh, isSeen && original.MeshRenderer.Enabled);
                copy.Material.Take(original.material);
                copy.Material[override1] = 0;
            }
            Place();
        }

        public void Place()
        {
            if (unit.BattleUnitDataInfo.BattleSpriteEntity is not { characterSR: { Node: var original } } figure)
                return;
            // A player's images stand at +8, +16 and +24 in X from him, anyone else's at -8, -16
            // and -24; each step also adds half of ZDotValue in depth.
            float behind = unit is BattlePlayerData ? 1 : -1;
            for (int i = 0; i < copies.Count; i++)
                if (copies[i]?.Node is { } copy)
                    (copy.Place, copy.Scale, copy.Turn) = (
                        original.Place + new Vector3(behind * step, 0, figure.ZDotValue() / 2) * (i + 1),
                        original.Scale,
                        original.Turn
                    );
        }

        void RemoveLast()
        {
            copies[^1]?.Node.Destroy();
            copies.RemoveAt(copies.Count - 1);
        }

        public void Clear()
        {
            while (copies.Count > 0)
                RemoveLast();
        }
    }
}
