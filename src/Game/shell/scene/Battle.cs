/*
 * Runs a battle for as long as the main game is in this state. StateInit starts the loading, and
 * LoadBattleBackGround hands the result to the controller once it is complete. StateUpdate then
 * drives the controller each frame until it reports the end, when Leave picks the next state.
 * StateExit and DestroyInstance clear up. What to fight comes in as arguments of the kind that
 * CreateBattleArugments builds.
 */
using Engine;
using Vorn.Battle;
using Vorn.Camera;
using Vorn.Management;
using Vorn.UI;
using ResultType = Vorn.Battle.BattleEndJugment.ResultType;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>The battle as a part of the main game: it begins one, drives it, and leads back to the field or to the title by how it ended.</summary>
public sealed partial class Battle : MainGamePart
{
    public const string kArgsIsBossEncount = "IsBossEncount",
        kArgsColosseumBetItemId = "ColosseumBetItemId",
        kArgsMonsterPartyId = "MonsterPartyId",
        kArgsBattleBackGroundAssetId = "BattleBackGroundAssetId";
    public const int kArgsBossEncountTrue = 1;

    partial BattleController battleController { get; set; }

    /// <summary>
    /// Packs the choice under the keys that LoadBattleBackGround reads back, so both must use the
    /// same constants. The boss flag travels as 1 or 0.
    /// </summary>
    public static Arguments CreateBattleArugments(int monsterPartyId, int battleBackGroundAssetId, bool isBoss, int colosseumBetItemId)
    {
        var arguments = new Arguments();
        arguments.SetInt(kArgsMonsterPartyId, monsterPartyId);
        arguments.SetInt(kArgsBattleBackGroundAssetId, battleBackGroundAssetId);
        arguments.SetInt(kArgsIsBossEncount, isBoss ? kArgsBossEncountTrue : 0);
        arguments.SetInt(kArgsColosseumBetItemId, colosseumBetItemId);
        return arguments;
    }

    public override void CreateInstance()
    {
        SetEnable(false);
        battleController.CreateInstance();
        base.CreateInstance();
    }

    public override bool IsPlayable() => battleController.IsBattlePlay();

    public override void StateInit(State state)
    {
        // A battle that is still enabled goes on and is not loaded again. Run does not hold up
        // this method, so the render targets below are set before a longer load is over.
        if (!battleController.IsBattleEnabled())
            Run(LoadBattleBackGround());
        FrontRenderTarget.SetBattleTarget(false, false);
        FrontRenderTarget.PushMainGameArea();
        CommonCamera.Instance!.ScriptEditorMapPreviewRT.Node.Active = false;
    }

    /// <summary>What the way into the battle has already loaded is there at once.</summary>
    IEnumerator<Wait> LoadBattleBackGround()
    {
        // Without arguments it falls back to party 1 on background 1, with no boss and bet item 0.
        var arguments = GetArguments() ?? CreateBattleArugments(1, 1, false, 0);
        var instances = InstantiateManager.Create(arguments.GetInt(kArgsMonsterPartyId), arguments.GetInt(kArgsBattleBackGroundAssetId));
        int bet = arguments.GetInt(kArgsColosseumBetItemId);
        // UpdateLoad is asked again until it answers true; only then may the battle start.
        yield return Wait.Until(instances.UpdateLoad);
        battleController.StartBattle(instances, isArBattle: false, useArBackGround: false, bet);
    }

    public override void StateUpdate(State state)
    {
        // The end is checked first, so a finished battle gets no further update. Leave is called
        // again each frame while this state lasts.
        if (battleController.IsBattleEnd())
            Leave();
        else
        {
            // A battle that waits for the player's choice stops the countdowns, too.
            if (
                battleController.IsBattlePlay()
                && (SystemConfig.Instance.ATBBattleType == ATBBattleType.Active || !BattleUIManager.IsWaiting())
            )
                TimerInstanceManager.Instance.UpdateTimer(state);
            // Runs even while the countdowns stand still, and after them when they move.
            battleController.UpdateBattle();
        }
    }

    void Leave()
    {
        // A result without a case changes no state. That includes a defeat after which LoadData is
        // to follow: it does not go to the title from here.
        switch (battleController.GetBattleJugment())
        {
            case ResultType.Win or ResultType.Escape or ResultType.Forced or ResultType.ForcedOnSave:
                // Winning, escaping and both forced ends all return to the field with the same
                // arguments.
                Game?.ChangeState(State.Player, FieldMap.CreateReterunArguments(true));
                break;
            case ResultType.Lose when battleController.afterGameOverScene != BattleController.AfterGameOverScene.LoadData:
                Game?.ChangeState(State.GotoTitle);
                break;
        }
    }

    public override void StateExit(State state)
    {
        // Only a finished battle is closed and its assets unloaded. One left midway stays with the
        // controller, which is why StateInit asks whether a battle is enabled.
        if (battleController.IsBattleEnd())
            battleController.Exit(assetUnload: true);
        CommonCamera.Instance!.ScriptEditorMapPreviewRT.Node.Active = false;
    }

    public override void DestroyInstance()
    {
        FrontRenderTarget.ClearRenderTex(FrontRenderTarget.Type.kBattle);
        base.DestroyInstance();
    }
}
