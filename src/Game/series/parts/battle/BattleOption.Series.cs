/*
 * Reads and sets timeScale as the game speed, taken as given, and reads the current background's
 * asset id.
 */
namespace Vorn.Battle;

partial class BattleOption
{
    public void SetGameSpeed(float speed) => timeScale = speed;

    public float GetGameSpeed() => timeScale;

    public int GetNowBackGroundAssetId() => nowBackGroundAssetId;
}
