using System.Numerics;
using Engine;
using Vorn.Camera;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.Battle;

// Where somebody stands, and from where he is heard.
partial class BattleUtility
{
    public static Vector3 GetPositionPlayer(Corps corps, int index) => GetPositionPlayer(corps.Id, index);

    public static Vector3 GetPositionPlayer(CorpsId row, int index)
    {
        int x = row switch
        {
            CorpsId.Front => Constant("FORWARD_X_COORDINATE"),
            CorpsId.Back => Constant("REAR_GUARD_X_COORDINATE"),
            _ => 0,
        };
        return new(
            x + index * Constant("X_COORDINATE_INTERVAL"),
            Constant("AS_BASE_Y_COORDINATE") - index * Constant("Y_COORDINATE__INTERVAL"),
            0
        );
    }

    static int Constant([KeyOf("game_constant_int")] string key) => GameConstantIntUtility.GetValue1ByKey(key);

    public static float GetScreenWidthHalf()
    {
        var size = FrontRenderTarget.GetSize(FrontRenderTarget.Type.kBattle);
        return (int)size.X / (float)(int)size.Y * CommonUtility.ValueToPutDotHeightBattle * .5f;
    }

    /// <summary>From the middle of a picture to one of nine points, column by column from the lower left.</summary>
    public static Vector2 GetPositionBySprite(Sprite? sprite, int type) =>
        sprite is null || type is < 1 or > 9
            ? default
            : new Vector2((type - 1) / 3 - 1, (type - 1) % 3 - 1) * new Vector2(sprite.Area.Width, sprite.Area.Height) / 2;

    /// <summary>-0.5 at the left edge of the battle, 0.5 at the right one, and beyond.</summary>
    public static float GetSePosition(Vector3 place) =>
        CommonCamera.Instance?.CameraBattle is { } camera ? place.X / (camera.Aspect * camera.HalfHeight) / 2 : 0;

    public static void PlaySe(int id, float position)
    {
        if (id != 0)
            AudioManager.Bind(audio => audio.PlaySe(id, 0, 0, position));
    }

    public static int GetDisappearSeId(int disappearType) =>
        Constant(disappearType is 2 or 5 ? BattleConstants.SOUND_WHEN_DISAPPEAR_2 : BattleConstants.SOUND_WHEN_DISAPPEAR_1);

    static readonly MasterIndex<CharacterAsset, (int, int)> assets = new(a => (a.CharacterStatusId, a.JobId));

    /// <summary>How large somebody is in this trade.</summary>
    public static int GetCharacterSize(int characterStatusId, int jobId) => assets.First((characterStatusId, jobId))?.SizeType ?? 0;
}
