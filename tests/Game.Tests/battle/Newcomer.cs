using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Tests;
using Vorn.UI;
using Vorn.UI.KeyInput;
using BattleState = Vorn.Battle.BattleController.BattleState;

namespace Game.Tests.Battle;

/// <summary>Somebody who plays for the first time, by keys alone: he strikes, drinks when he is hurt, and does what the screen tells him.</summary>
sealed class Newcomer(Host host)
{
    const int fightCommand = 1,
        items = 3,
        brace = 110,
        cordial = 3,
        better = 4;

    /// <summary>Below this part of his HP somebody counts as hurt.</summary>
    const float hurt = .45f;
    const float enough = 600;

    /// <summary>Else he strikes, whatever the screen tells.</summary>
    public bool Listens { get; init; } = true;

    int heard; // acts that were over when the screen told to brace; -1 for none

    /// <summary>To the end of the fight; how long it took, in seconds of the game.</summary>
    public (bool Won, float Seconds) Play()
    {
        heard = -1;
        float seconds = 0;
        for (; PlayedBattle.Controller.State == BattleState.Play && seconds < enough; seconds += 1 / 60f)
        {
            host.Step();
            if (Listens && PlayedField.Words.Contains("Brace"))
                heard = BattleActLog.battleActLogDataList.Count;
            if (MessageWindowClient.Instance is { } talk && talk.IsPlaying() && talk.IsEndWaiting())
                Tap(Key.Z);
            else if (BattleUIManager.GetSelectedTarget() is { } member && !BattleUIManager.IsWaiting())
                Choose(member);
        }
        return (PlayedBattle.Controller.State is BattleState.WinWait, seconds);
    }

    void Choose(BattlePlayerData member)
    {
        var body = Skirmish.Of(member);
        if (heard >= 0 && !HasStruck())
            Press(brace);
        else if (body.CurrentHP < hurt * body.ConfirmedMaxHp() && HasCordial && Press(items))
        {
            Tap(Key.Z); // the first thing, for whoever is pointed at
            Tap(Key.Z);
        }
        else if (Press(fightCommand))
            Tap(Key.Z);
        else if (!CallByName())
            Press(brace);
        host.Step(2);
    }

    /// <summary>Whoever has lost a command is told that a Name Tag brings it back.</summary>
    bool CallByName()
    {
        int tag = Scenes
            .Any<BattleInfomationController>()!
            .itemList.ToList()
            .FindIndex(i => i.ContentId == Rows.Content.name_tag && i.Count > 0);
        if (!Listens || tag < 0 || !Press(items))
            return false;
        for (int i = 0; i < tag; i++)
            Tap(Key.RightArrow);
        Tap(Key.Z);
        Tap(Key.Z);
        return true;
    }

    void Tap(Key key)
    {
        host.Tap(key);
        host.Step(4);
    }

    static bool HasCordial => Scenes.Any<BattleInfomationController>()!.itemList.Any(i => i.ContentId is cordial or better && i.Count > 0);

    /// <summary>What was announced has come.</summary>
    bool HasStruck() => BattleActLog.battleActLogDataList.Skip(heard + 1).Any(l => l.BattleActData.AttackUnitData is BattleEnemyData);

    bool Press(int command)
    {
        var rows = Scenes.Any<BattleCommandSelectController>()!.Node.Gather<BattleCommandSelectContentController>().Living().ToList();
        int row = rows.FindIndex(r => r is { Node.Active: true, TargetCommand: { } c, IsEnable: true } && c.Id == command);
        if (row < 0)
            return false;
        for (int i = 0; i < row; i++)
            Tap(Key.DownArrow);
        Tap(Key.Z);
        return true;
    }
}
