/*
 * Fills the sprites of two ending effects when they start. The first takes over the sprite that
 * the first player unit shows. The second goes through the owned characters, picks a view by
 * status id and loads a standing sprite for the character's job, then sets the zoom effect running
 * through ResumeEffect.
 */
using Engine;
using Vorn.Battle;
using Vorn.Management;

namespace Serial.Template.Battle;

/// <summary>Shows the first member of the party in an effect of the ending, as he looks at that moment.</summary>
public sealed partial class EndngBattleEffect : Component
{
    partial SpriteView spriteRenderer { get; set; }
    partial Animator animator { get; set; }

    /// <summary>
    /// An empty party, or a unit without a sprite entity, leaves the sprite null. It is read just
    /// once, so a later change of pose does not show here.
    /// </summary>
    protected override void OnStart() =>
        spriteRenderer.Sprite = BattlePlugManager.Instance.GetPlayerUnits() is [var first, ..]
            ? first.BattleUnitDataInfo.BattleSpriteEntity?.characterSR.Sprite
            : null;

    public void PauseEffect() => animator.Speed = 0;

    public void ResumeEffect() => animator.Speed = 1;
}

/// <summary>The same with all members at once, each in his trade.</summary>
public sealed partial class EndngBattleEffect4 : Component
{
    const string zoom = "EF_QELT_EdCharaMagnifies_W00_4",
        standing = "Default_00";

    partial SpriteView? spriteRendererStatus1 { get; set; }
    partial SpriteView? spriteRendererStatus2 { get; set; }
    partial SpriteView? spriteRendererStatus4 { get; set; }
    partial SpriteView? spriteRendererStatus5 { get; set; }

    protected override void OnStart()
    {
        foreach (var member in UserDataManager.Instance.OwnedCharacterList)
        {
            var view = member.characterStatusId switch
            {
                1 => spriteRendererStatus1,
                2 => spriteRendererStatus2,
                4 => spriteRendererStatus4,
                5 => spriteRendererStatus5,
                _ => null,
            };
            // When the id has no view, the null-conditional assignment skips its right side as
            // well, so no sprite is loaded for that member.
            view?.Sprite = ResourceManager.Instance?.GetAssetData<Sprite>(
                Vorn.Data.CharacterAssetNameProvider.GetAssetName(member.characterStatusId, member.JobId),
                standing
            );
        }
        (Node.Parent?.Parent)?.Find(zoom)?.Get<EndngBattleEffect>()?.ResumeEffect();
    }
}
