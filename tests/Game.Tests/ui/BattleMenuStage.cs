/*
 * Shows the battle menus over a PlayedField with party and monster data made by hand, so that keys
 * and clicks can drive them while no battle runs. The constructor fills both sides, marks the
 * battle as on, enables BattleMenu and then hands everything to BattleUIManager. Ask opens the
 * commands of one member, and what is decided reaches Acts through its callback. Step has to
 * update view and controller itself after each frame of the host.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;

namespace Vorn.Tests;

/// <summary>The battle's menus over the quay: the party of four against some monsters, without a battle that runs.</summary>
sealed class BattleMenuStage : IDisposable
{
    public PlayedField Field { get; }
    public BattlePlayerData[] Party { get; }
    public List<BattleEnemyData> Enemies { get; } = [];

    /// <summary>What was decided last.</summary>
    public BattleActData[]? Acts { get; private set; }

    public BattleMenuStage(params string[] monsters)
        : this(new PlayedField(), monsters) { }

    public BattleMenuStage(PlayedField field, params string[] monsters)
    {
        Field = field;
        Party = [.. UserDataManager.Instance.OwnedCharacterList.Take(4).Select((c, i) => Join(c, i))];
        // Count + 1 is read before the monster is added, so the places run 1, 2, 3 in the order of
        // the names.
        foreach (string name in monsters)
            Enemies.Add(
                Add(
                    MasterManager.GetList<Monster>().First(m => m.MesIdName.EndsWith(name, StringComparison.OrdinalIgnoreCase)),
                    Enemies.Count + 1
                )
            );
        BattlePlugManager.Instance.isBattle = true;
        Scenes.Any<BattleMenu>()!.SetEnable(true);
        BattleUIManager.Initialize();
        BattleUIManager.SetItemData([.. UserDataManager.Instance.NormalOwnedItems.Values]);
        Refresh();
    }

    public void Dispose()
    {
        BattlePlugManager.Instance.isBattle = false;
        Field.Dispose();
    }

    /// <summary>Only the field is left.</summary>
    public void End()
    {
        BattleUIManager.ForceExit();
        BattlePlugManager.Instance.isBattle = false;
        Scenes.Any<BattleMenu>()!.SetEnable(false);
        Field.Host.Step(2);
    }

    static BattlePlayerData Join(OwnedCharacterData owner, int index)
    {
        var unit = new BattlePlayerData { ownedCharacterData = owner, corpsIndex = index };
        unit.BattleUnitDataInfo.Parameter = owner.Parameter;
        return unit;
    }

    static BattleEnemyData Add(Monster monster, int place)
    {
        var unit = new BattleEnemyData { MonsterMaster = monster, UniqueId = place };
        unit.BattleUnitDataInfo.Parameter = new EnemyCharacterParameter(monster);
        return unit;
    }

    public void Refresh()
    {
        BattleUIManager.SetData(Party, Enemies, Enemies);
        BattleUIManager.isViewUpdate = true;
    }

    /// <summary>
    /// Acts keeps the former decision until the callback runs, so an old one can still be there
    /// after a new question.
    /// </summary>
    public void Ask(int member) => BattleUIManager.SetCommandSelectTarget(Party[member], acts => Acts = [.. acts], false);

    public void Step(int frames = 1)
    {
        // Zero or a negative number runs no frame at all.
        while (frames-- > 0)
        {
            Field.Host.Step();
            BattleUIManager.UpdateView();
            BattleUIManager.UpdateController();
        }
    }

    public void Press(params Key[] keys)
    {
        foreach (var key in keys)
        {
            // Press and release each get a frame of their own, so three keys take six frames.
            Input.Put(InputEvent.Press(key));
            Step();
            Input.Put(InputEvent.Release(key));
            Step();
        }
    }

    public void Click(float x, float y)
    {
        Field.Host.Click(x, y);
        Step();
    }

    public void Save(string name) => Field.Host.Save(name);
}
