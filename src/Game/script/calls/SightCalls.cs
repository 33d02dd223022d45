/*
 * Maps call names to delegates that alter music, sky, colour, scenery and the depth of figures. Do
 * and TurnSky wrap actions that finish at once; the fade of the sepia cover instead returns Blank
 * until its time is up. Calls tied to the countdown hang gimmick timers on the global timer and do
 * nothing when there is none. The ending offsets come in pairs: MoveForward keeps the old depths
 * in area variables, and MoveBack needs them unchanged.
 */
using Engine;
using Vorn.Camera;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using static Vorn.Interpreter.Result;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls that change how single moments of the story look and sound: memories, whirlpools, the last minute of a countdown.</summary>
static partial class SightCalls
{
    /// <summary>
    /// Adding and removing the timer both use this key, so the removing call finds what the other
    /// has set.
    /// </summary>
    const string kGimmickTimerKeyName = "BgmTempoUp";
    /// <summary>
    /// Members of the party are entities that count down from party: place 0 is -1001, place 2 is
    /// -1003.
    /// </summary>
    const int kSepiaPresetId = 1,
        kSickyPresetId = 3,
        kMaskSacredTree = 2,
        kNotMaskSacredTree = 3,
        sacredTreeShadow = 1,
        party = -1001,
        otherCountdown = 47,
        kLetters = 9;
    /// <summary>
    /// A 4 to 3 window gives 1.33 and counts as narrow; 16 to 9 gives 1.78 and does not, nor does
    /// exactly 1.5.
    /// </summary>
    const float kScreenEffectDuration = .35f,
        kPitch = 1.25f,
        lastMinute = 60,
        kForwardOffset = 169,
        kSkySeconds = 4,
        narrow = 1.5f; // 4 to 3, for instance

    static readonly Color sepia = new(240 / 255f, 145 / 255f, 40 / 255f, 70 / 255f),
        off = new(1, 1, 1, 0);
    /// <summary>
    /// The position in the array is also the area variable that holds the old depth. Both groups
    /// use variables 0 to 2, so one must be moved back before the other is moved forward.
    /// </summary>
    static readonly int[] kBrightEntities = [55, 56, 60],
        kDragonEntities = [26, 27, 28];

    /// <summary>
    /// The entries only create delegates and read no other static field while the table is built.
    /// Keep it so: the order in which static fields are initialised across the parts of a partial
    /// class is not defined.
    /// </summary>
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["BGMテンポアップ設定"] = Do(SetupBgmTempoUp),
        ["BGMテンポアップ解除"] = Do(() => TimerInstanceManager.Instance.RemoveGimmickTimer(kGimmickTimerKeyName)),
        ["RubOutWithTheClock"] = RubOutWithTheClock,

        ["IsWindowNarrow"] = Do(() =>
            DataStorage.Instance.Set(DataStorage.Category.kMapLocalVariable, 0, FrontRenderTarget.GetAspectRatio() < narrow ? 1 : 0)
        ),

        ["SkyByDay"] = TurnSky("shore_normal"),
        ["SkyAtDusk"] = TurnSky("shore_dusk"),
        ["SkyOfPaper"] = TurnSky("shore_pale"),

        ["セピア中めまい開始"] = Do(() => PlaySickyDuringSepia(comes: true)),
        ["セピア中めまい終了"] = Do(() => PlaySickyDuringSepia(comes: false)),
        ["特殊セピア設定"] = Do(() =>
        {
            SetExtraSepia(Color.White, sepia);
            // Sets the ratio to 0, the value from which ChangeSepiaNonCoverdBlack fades up.
            SetSepia(0, 0);
        }),
        ["特殊セピア解除"] = Do(() => SetExtraSepia(off, off)),
        ["特殊セピア(黒カラーフェードにかけない)"] = ChangeSepiaNonCoverdBlack,

        ["PlayVortexSeaSerpent1"] = Do(SerpentStirs),
        ["PlayVortexSeaSerpent2"] = Do(SerpentCircles),
        ["PlayVortexSeaSerpent3"] = Do(PlayVortexSeaSerpent3),
        ["渦：船が沈む"] = Do(ShipSinks),
        ["荒れた海：船が沈む"] = Do(SeaRages),
        ["海設定：地形変化前"] = Do(() => SetWater(0)),
        ["海設定：地形変化後"] = Do(() => SetWater(1)),

        ["SwitchMaskClosetViewInSacredTree"] = Do(() =>
        {
            // The masked and unmasked close views replace each other, so the other one is hidden
            // first, with no fade between them.
            HideCloseView(kNotMaskSacredTree);
            Field.Map.ShowScenery(kMaskSacredTree, MapConstants.SceneryId.CloseView, 0);
        }),
        ["SwitchNotMaskClosetViewInSacredTree"] = Do(() =>
        {
            HideCloseView(kMaskSacredTree);
            Field.Map.ShowScenery(kNotMaskSacredTree, MapConstants.SceneryId.CloseView, 0);
        }),
        ["HideShadowClosetViewInSacredTree"] = Do(() => HideCloseView(sacredTreeShadow)),

        ["エンディングオフセット変更１"] = Do(() =>
        {
            // The party's offset is set outright, so 0 restores it later; the entities are shifted
            // from where they stand and need their old depth saved.
            MoveParty(-kForwardOffset);
            MoveForward(kBrightEntities, false);
        }),
        ["エンディングオフセット変更２"] = Do(() =>
        {
            MoveFifth(-kForwardOffset);
            MoveForward(kDragonEntities, true);
        }),
        ["エンディングオフセット戻す１"] = Do(() =>
        {
            MoveParty(0);
            MoveBack(kBrightEntities);
        }),
        ["エンディングオフセット戻す２"] = Do(() =>
        {
            MoveFifth(0);
            MoveBack(kDragonEntities);
        }),
    };

    static Func<MainCore, Result> Do(Action deed) =>
        _ =>
        {
            deed();
            return Next;
        };

    /// <summary>Over the land as it is seen from above. It holds until the land is entered again.</summary>
    static Func<MainCore, Result> TurnSky(string name) => Do(() => Field.Map.FadeToWorldmapSkybox(name, kSkySeconds));

    // ---- the last minute of a countdown

    static void SetupBgmTempoUp()
    {
        if (TimerInstanceManager.Instance.GrobalTimer is not { Timer: var countdown })
            return;
        // With 600 seconds in all and 550 gone, 50 are left and the music speeds up as soon as it
        // is loaded. With 100 gone, a timer is set for second 540 instead. It follows the global
        // timer, and a rewind brings the pitch back to 1.
        if (countdown.RequiredSeconcds - countdown.ElapsedSeconds <= lastMinute)
            SyncLoadBgmForPitch();
        else
            TimerInstanceManager.Instance.AddGimmickTimer(
                kGimmickTimerKeyName,
                countdown.RequiredSeconcds - lastMinute,
                [State.Player, State.Battle],
                () => Pitch(kPitch),
                isFollowGrobalTimer: true,
                onRewinded: () => Pitch(1)
            );
    }

    /// <summary>
    /// While the countdown runs, a name goes from the walls, letter by letter from its end. It is shown by the figures whose names on the map
    /// begin with this word; they have a picture for each number of letters that is left.
    /// </summary>
    static Result RubOutWithTheClock(MainCore c)
    {
        var timers = TimerInstanceManager.Instance;
        if (timers.GrobalTimer is not { Timer: var countdown })
            return Next;
        string name = c.Text(1);
        // Splits the countdown into nine parts. With 900 seconds, eight letters are left at second
        // 100 and one at second 800; there is no step for zero letters.
        for (int left = kLetters - 1; left > 0; left--)
        {
            // Declared inside the loop so that each timer's lambda keeps its own picture. Using
            // left in the lambda would give 0 in every timer, as the loop has ended by then.
            var (key, picture) = ($"RubOut{left}", $"Left{left}");
            // Clears the timer of an earlier call under the same key, so that running the call
            // again replaces the steps.
            timers.RemoveGimmickTimer(key, immediateDestroy: true);
            timers.AddGimmickTimer(
                key,
                countdown.RequiredSeconcds * (kLetters - left) / kLetters,
                [State.Player],
                () =>
                {
                    if (timers.GrobalTimer is null)
                        return; // it was stopped in time
                    // The figures are searched when the timer fires, not when it is set, so it
                    // finds those registered at that moment.
                    foreach (var entity in EntityManager.Instance.GetRegisterEntityList())
                        if (entity is FieldEntity { Property: { } p } figure && p.Name.StartsWith(name, StringComparison.Ordinal))
                            figure.CueAnimation(picture, -1);
                },
                isFollowGrobalTimer: true
            );
        }
        return Next;
    }

    static void Pitch(float pitch) => AudioManager.Bind(a => a.Pitch(BgmChannel.Primary, pitch));

    /// <summary>As soon as its music is there, and as long as there is a countdown.</summary>
    static void SyncLoadBgmForPitch()
    {
        // The flag decides which music has to be loaded before the pitch is changed.
        int music = DataStorage.Instance.Get(DataStorage.Category.kScenarioFlag1, otherCountdown) == 1 ? 41 : 3;
        // Without an audio manager there is nothing to wait for. Otherwise it asks again every
        // hundredth of a second until the music is ready, and gives up once the countdown is gone.
        if (!AudioManager.IsAvailable || AudioManager.Instance!.AssetIsReady(AudioType.BGM, music))
            Pitch(kPitch);
        else if (TimerInstanceManager.Instance.GrobalTimer != null)
            Integrator.Instance?.AddInstantTimer(.01, SyncLoadBgmForPitch);
    }

    // ---- memories

    static void PlaySickyDuringSepia(bool comes)
    {
        var presets = ScreenEffectPresetData.Instance.GetScreenEffectPresetData();
        // Duration 0 puts the sepia in place at once, so only the dizziness is seen to fade.
        foreach (var task in presets[kSepiaPresetId].Task)
            Field.Map.AddScreenEffectTask(task.Name, task.Min, task.Max, 0, task.Ease);
        // Coming runs from Min to Max in .35 seconds, going runs the same tasks backwards.
        foreach (var task in presets[kSickyPresetId].Task)
            Field.Map.AddScreenEffectTask(
                task.Name,
                comes ? task.Min : task.Max,
                comes ? task.Max : task.Min,
                kScreenEffectDuration,
                task.Ease
            );
        View.Play(presets[kSickyPresetId]);
    }

    static void SetExtraSepia(Color monochrome, Color filter)
    {
        PostProcessLite.SetMainGameMonochromeColor(monochrome);
        PostProcessLite.SetMainGameFilterColor(filter);
    }

    static void SetSepia(int nonCoverdBlack, float ratio)
    {
        // Without a material the values are dropped, but a running fade still counts its time and
        // ends.
        if (PostProcessLite.GetMaterial() is not { } material)
            return;
        material["_SepiaNonCoverdBlack"] = nonCoverdBlack;
        material["SEPIA_NON_COVERD_BLACK"] = nonCoverdBlack;
        material["_SepiaRatio"] = ratio;
    }

    /// <summary>A black cover stays black from now on.</summary>
    static Result ChangeSepiaNonCoverdBlack(MainCore c)
    {
        // The start is kept in c.r[0] because the method is called anew each clock. After .175
        // seconds the ratio is .5.
        if (c.IsFirstClock)
            c.r[0] = Clock.Time;
        float ratio = (float)Math.Clamp((Clock.Time - c.r[0]) / kScreenEffectDuration, 0, 1);
        SetSepia(1, ratio);
        // Clamp returns exactly 1 once the time is up, so the comparison is sure to be met.
        return ratio == 1 ? Next : Blank;
    }

    // ---- who stands before the scenery at the end

    static void HideCloseView(int id) => Field.Map.HideScenery(id, MapConstants.SceneryId.CloseView, 0);

    /// <summary>
    /// Sets x and y to 0 as well. A missing entity throws, while one without a SerialOffset is
    /// skipped.
    /// </summary>
    static void ChangePartyEntityOffsetCommon(int place, float offset) => Entity(party - place).SerialOffset?.Place = new(0, 0, offset);

    static void MoveParty(float offset)
    {
        for (int i = 0; i < UserDataManager.Instance.GetMemberIndexList().Count; i++)
            ChangePartyEntityOffsetCommon(i, offset);
    }

    static void MoveFifth(float offset)
    {
        // Does nothing when the fifth is not in the corps.
        int id = Membership.GetCharacterIdFromStatusId(5);
        if (UserDataManager.Instance.corpsList.FindIndex(c => c.CharacterId == id) is >= 0 and var place)
            ChangePartyEntityOffsetCommon(place, offset);
    }

    static FieldEntity Entity(int id) =>
        Field.Entities.GetFieldEntity(id) ?? throw new ErrorFactorBase($"Missing Operand (null) There is no entity {id}");

    /// <summary>
    /// Only map objects and characters that have an offset node can be moved; anything else throws,
    /// so a wrong id in the arrays shows at once.
    /// </summary>
    static Node Offset(int id) =>
        Entity(id) switch
        {
            FieldMapObject { OffsetObject: { } offset } => offset,
            FieldCharaEntity { OffsetObject: { } offset } => offset,
            _ => throw new ErrorFactorBase($"Missing Operand (null) Entity {id} has no offset"),
        };

    static void MoveForward(int[] entities, bool isDrawnLater)
    {
        for (int i = 0; i < entities.Length; i++)
        {
            var node = Offset(entities[i]);
            // Must come before the move. The variable holds a whole number, so the depth is kept
            // in hundredths: 1.239 becomes 123 and returns as 1.23. A second call without MoveBack
            // between would save the shifted depth.
            DataStorage.Instance.Set(DataStorage.Category.kAreaLocalVariable, i, (int)(node.Place.Z * 100));
            node.Place = node.Place with { Z = node.Place.Z - kForwardOffset };
            if (isDrawnLater && Entity(entities[i]) is FieldSpriteEntity { SpriteRenderer: { } view })
                view.Material.Queue++;
        }
    }

    static void MoveBack(int[] entities)
    {
        // Reads the variables by position, so it needs the same array, in the same order, as
        // MoveForward.
        for (int i = 0; i < entities.Length; i++)
        {
            var node = Offset(entities[i]);
            node.Place = node.Place with { Z = DataStorage.Instance.Get(DataStorage.Category.kAreaLocalVariable, i) / 100f };
        }
    }
}
