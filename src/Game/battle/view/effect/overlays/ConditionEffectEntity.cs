/*
 * Keeps one condition's sign on its bearer: reactions change how the bearer looks, while the
 * children of the node are placed anew over his picture. Init gathers reactions and parts and must
 * run before Start, which binds the reactions to a stage. EntityUpdate then runs for each frame,
 * and End undoes the reactions before the node goes.
 */
using System.Numerics;
using Engine;
using Vorn.Battle.Effect;

namespace Vorn.Battle;

/// <summary>The sign of one condition over its bearer. It stays until somebody takes it away.</summary>
public sealed partial class ConditionEffectEntity : EffectEntityBase
{
    readonly LiveList<EffectReactionInspector> reactions = new();
    readonly LiveList<EffectPositionInfo> parts = new();

    public int conditionType { get; private set; }
    public int EffectId { get; private set; }

    public void Init(int effectId, int conditionType)
    {
        (EffectId, this.conditionType) = (effectId, conditionType);
        reactions.Clear();
        parts.Clear();
        Node.Gather(reactions, asleep: true);
        Node.Gather(parts, asleep: true);
    }

    /// <summary>Begins what the sign does to its bearer.</summary>
    public void Start(EffectStage stage)
    {
        foreach (var reaction in reactions)
        {
            // The bearer's images are left alone. The time passed is 0 here and in EntityUpdate,
            // so a reaction begins only if its delay is not above 0; its own play time still
            // advances by the clock.
            reaction.Init(stage, isReverse: false, isUpdateCopied: false);
            reaction.EffectUpdate(0);
        }
    }

    public void End()
    {
        foreach (var reaction in reactions)
            reaction.End();
    }

    /// <summary>Follows its bearer.</summary>
    /// <param name="pos">From the middle of his picture.</param>
    public void EntityUpdate(EntityMeshRenderer mesh, Vector2 pos, bool isReverse)
    {
        this.isReverse = isReverse;
        foreach (var reaction in reactions)
            reaction.EffectUpdate(0);
        foreach (var part in parts)
            part.EffectUpdate(0);
        // For a monster 40 high at (100, 0) with pos (3, 5) this gives (103, 25); for a party
        // member the centre lies 4 lower, which gives (103, 21).
        var middle = EffectUtility.EffectPositioning(mesh, PositionType.Center, false) + new Vector3(pos, 0) + mesh.Node.Place;
        foreach (var part in Node.Children)
        {
            int camera = EffectUtility.GetStringType(part);
            // Each part keeps its own Z, so the depth order within the sign survives the move.
            part.Place = middle with { Z = part.Place.Z };
            if (isReverse && camera != EffectUtility.BattleCamera)
                part.WorldPlace *= new Vector3(-1, 1, 1);
            // Added after the mirroring, so that the camera's own offset is not mirrored too.
            part.Place += EffectUtility.EffectDisplayType(camera);
            ReverseEffect(part, camera);
        }
        foreach (var part in parts)
            part.ReverseUpdate(isReverse);
    }

    /// <summary>
    /// Abs makes this repeatable in every frame: an X of 2 or -2 becomes -2 when mirrored, where a
    /// plain change of sign would flip back and forth.
    /// </summary>
    void ReverseEffect(Node part, int camera) =>
        part.Scale = part.Scale with { X = MathF.Abs(part.Scale.X) * (isReverse && camera != EffectUtility.BattleCamera ? -1 : 1) };

    /// <summary>Its bearer has been turned round.</summary>
    public void MoveReverse(bool isReverse)
    {
        // True toggles the stored side, so passing it twice restores the first; false only applies
        // the scale again. The next EntityUpdate overwrites the side.
        if (isReverse)
            this.isReverse = !this.isReverse;
        foreach (var part in Node.Children)
            ReverseEffect(part, EffectUtility.GetStringType(part));
    }
}
