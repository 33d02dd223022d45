/*
 * Gathers entries for fights, maps, picture settings, the countdown, deeds and news in one list.
 * Parts makes them all at once, and each then reads and writes its value through the functions it
 * was given. Some values are read back from the game, others are remembered in this object's
 * fields. The small methods below serve the entries for the view, the water and the countdown.
 */
using Engine;
using Vorn.Camera;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems.Network;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Debugs;

/// <summary>Fights and maps at once, how the picture is put together, the countdown, and what has no better place.</summary>
public sealed class CommonDebugController : BaseDebugController
{
    /// <summary>
    /// The length of a new countdown, and what Left shows while there is none.
    /// </summary>
    const int seconds = 180;

    /// <summary>
    /// Remembered here, as are the two water switches: the page shows what was last set through it,
    /// whereas the brightness is asked of PostProcessLite.
    /// </summary>
    int blur;
    bool showsWater,
        showsWaterOnPeople;

    public override string GetViewName() => "汎用デバックメニュー";

    /// <summary>
    /// The list is built in one go, so the timer and achievement managers named outside a lambda
    /// must exist by then; what stands inside a lambda is looked up when the entry is used.
    /// </summary>
    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            .. JumpParts.Fight(IsWalking),
            .. JumpParts.Map(IsWalking),
            new CommonButton("Everybody takes the paired trade", new OwnedCharacterClient().DEBUG_JobSwitch),
            new CommonToggle("Seen from above", () => Field!.EqualViewType(ViewType.Bird), ChangeView)
            {
                IsPossible = static () => IsWalking() && Field!.CheckCurrentWorldMap(),
            },
            new CommonNumber("Field of view from above", () => (int)Above.FieldOfView, v => Above.FieldOfView = v)
            {
                Least = 1,
                Most = 179,
            },
            new CommonNumber("Brightness", PostProcessLite.GetBrightness, v => PostProcessLite.SetBrightness(v)) { Most = 100 },
            new CommonNumber("Blur", () => blur, v => PostProcessLite.SetMainGameBlur(blur = v)) { Most = 20 },
            new CommonToggle("An old screen's look", PostProcessLite.GetFakeCRT, on => PostProcessLite.SetFakeCRT(on)),
            new CommonToggle(
                "Water as the map sees it",
                () => showsWater,
                on => ShowWater("Vorn/MapWaterOpaqueTileShader", showsWater = on, isMap: true)
            ),
            new CommonToggle(
                "Water as people see it",
                () => showsWaterOnPeople,
                on => ShowWater("Vorn/Sprites/FieldCharaEntityShader", showsWaterOnPeople = on, isMap: false)
            ),
            new CommonButton("Countdown goes on", StartTimer) { Value = Left },
            new CommonButton("Countdown stops", TimerInstanceManager.Instance.SuspendGrobalTimer),
            new CommonText("Deeds reached", static () =>
                $"{AchievementManager.Instance.All.Count(a => a.Achieved)} / {AchievementManager.Instance.All.Count}"
            ),
            new CommonButton("Forget all deeds", AchievementManager.Instance.ResetState) { Question = "Forget all deeds?" },
            new CommonButton("Ask for news again at the next start", Notice.Forget)
            {
                Value = static () => Notice.HasAddress ? "" : "this title has none",
                IsPossible = static () => Notice.HasAddress,
            },
            new CommonText("解像度", static () => $"{Window.Size.Width} x {Window.Size.Height}"),
        ];

    /// <summary>
    /// Looked up at each use, so the page holds on to no camera of its own.
    /// </summary>
    static SceneCamera Above => CommonCamera.Instance!.CameraBirdView;

    /// <summary>
    /// Needs a field. The entry for it is therefore possible only while IsWalking holds and the map
    /// passes CheckCurrentWorldMap.
    /// </summary>
    static void ChangeView(bool isAbove) => Field!.ChangeView(isAbove ? ViewType.Bird : ViewType.Normal, false, true, 1);

    /// <summary>
    /// Switches one shader keyword for every value of Layer. The last two flags are opposites, so a
    /// call concerns either the map's shader or that of the people, as isMap says.
    /// </summary>
    static void ShowWater(string shader, bool on, bool isMap) =>
        Field!.SetTileLayerCustomShaderKeyword(shader, "_SHOW_WATER_TEX_ON", on, isMap, !isMap, [.. Enum.GetValues<Layer>()]);

    /// <summary>
    /// With a countdown, its remaining seconds without decimals; without one, the 180 s that the
    /// button would start with.
    /// </summary>
    static string Left() => TimerInstanceManager.Instance.GrobalTimer is { } t ? $"{t.Timer.RemainingSeconds:0} s" : $"{seconds} s";

    static void StartTimer()
    {
        var timers = TimerInstanceManager.Instance;
        // A countdown that exists, stopped or not, is resumed and not set back to 180; a new one
        // is made only when there is none.
        if (timers.GrobalTimer is null)
            timers.SetGrobalTimer(seconds, [State.Player, State.Battle], [], isDisplayUI: true);
        else
            timers.ResumeGrobalTimer();
    }
}
