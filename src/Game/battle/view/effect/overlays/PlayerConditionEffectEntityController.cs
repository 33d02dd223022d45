using System.Numerics;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Battle;

/// <summary>On members of the party signs sit where the tables say, by the size of the member and by his pose.</summary>
public sealed partial class PlayerConditionEffectEntityController : ConditionEffectEntityController
{
    enum Posture
    {
        Normal = 1,
        Dying = 2,
        Ready = 4,
    }

    const string winPose = "Win_00";
    const int anyEffect = 0; // of a row that counts for all signs without a row of their own
    static readonly MasterIndex<CharacterAssetPosture, (int Size, int Posture, int Effect)> postures = new(p =>
        (p.CharacterAssetSizeTypeId, p.TypeId, p.BattleEffectAssetId)
    );

    int currentCharaSize,
        nowCharaSize;
    Vector2 charaPos;
    CharacterAssetPosture? last;

    public override void Init(int charaSizeId, BattleBackgroundController? battleBackgroundController, FxQuadController? fxQuadController)
    {
        currentCharaSize = nowCharaSize = charaSizeId;
        last = null;
        base.Init(charaSizeId, battleBackgroundController, fxQuadController);
    }

    public override Vector2 GetCharaPos() => charaPos;

    public override void UpdateCharaPos(int effectAssetId, string name) => charaPos = AdjustEffectPosition(effectAssetId, name);

    public override void SelectedCharaSize(List<Condition> currentConditionList, ConditionType conditionType) =>
        nowCharaSize = BattleUtility.ReselectChangableCondition(currentConditionList, conditionType) switch
        {
            ConditionType.Child => GameConstantIntUtility.GetValue1ByKey("CHARACTER_MINI_ASSET_POSTURE"),
            ConditionType.Frog => GameConstantIntUtility.GetValue1ByKey("CHARACTER_TOAD_ASSET_POSTURE"),
            ConditionType.Pig => GameConstantIntUtility.GetValue1ByKey("CHARACTER_PIG_ASSET_POSTURE"),
            _ => currentCharaSize,
        };

    /// <summary>An image of somebody is as large as he is now.</summary>
    public void Copy(PlayerConditionEffectEntityController source)
    {
        EntityMeshRenderer.Sprite = source.EntityMeshRenderer.Sprite;
        currentCharaSize = nowCharaSize = source.nowCharaSize;
        last = null;
    }

    public Vector2 AdjustEffectPosition(int effectAssetId, string name)
    {
        var posture =
            name.EndsWith("Dying_00") ? Posture.Dying
            : name.EndsWith("Ready_00") ? Posture.Ready
            : Posture.Normal;
        return GetMasterRecord(effectAssetId, (int)posture) is not { } row ? default
            : name.EndsWith(winPose) ? new(row.FloatXPosition, row.FloatYPosition)
            : new(row.XPosition, row.YPosition);
    }

    /// <summary>Without a row the sign stays where it was.</summary>
    CharacterAssetPosture? GetMasterRecord(int effectAssetId, int postureType) =>
        last = postures.First((nowCharaSize, postureType, effectAssetId)) ?? postures.First((nowCharaSize, postureType, anyEffect)) ?? last;
}
