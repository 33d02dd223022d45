using Engine;
using Vorn.Systems;

namespace Vorn.Battle.Effect.Editor;

/// <summary>Numbers over those whom an effect has hit.</summary>
sealed class PreviewBattleCountView(Node canvas)
{
    const int most = 9999;

    [MayBeEmpty]
    readonly LiveList<ViewDamageEntity> viewDamageEntities = new();

    /// <summary>The same number over everybody; any for a hit.</summary>
    public void Create(LiveList<BattleSpriteEntity> entities, HitType kind)
    {
        viewDamageEntities.Clear();
        int damage = kind is HitType.Hit or HitType.Critical ? Chance.Play.Int(0, most) + 1 : 0;
        foreach (var entity in entities)
            viewDamageEntities.Add(BattleUtility.CreateDamageView(entity, canvas, damage, isRecovery: false, isMiss: kind == HitType.Miss));
    }

    public bool IsEnd()
    {
        foreach (var _ in viewDamageEntities)
            return false;
        return true;
    }
}
