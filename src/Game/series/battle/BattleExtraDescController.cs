namespace Vorn.Battle;

/// <summary>The battle extra descriptions, as a part of the battle.</summary>
public sealed class BattleExtraDescController
{
    public BattleExtraDesc desc => BattleExtraDesc.Current;
}
