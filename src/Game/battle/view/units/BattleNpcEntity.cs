using Engine;

namespace Vorn.Battle;

/// <summary>Somebody who stands by.</summary>
public sealed partial class BattleNpcEntity : Entity.Entities
{
    public partial SpriteView spriteRenderer { get; set; }
}
