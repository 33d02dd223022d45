namespace Vorn.Battle;

/// <summary>Speed and ground of the present battle.</summary>
public sealed partial class BattleOption
{
    public float timeScale { get; private set; } = 1;
    public int nowBackGroundAssetId { get; private set; }

    public void SetNowBackGroundAssetId(int id) => nowBackGroundAssetId = id;
}
