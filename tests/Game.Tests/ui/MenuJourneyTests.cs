using Engine;
using Engine.Tests;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Scene;
using Vorn.Systems;
using Vorn.UI;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Through the whole menu and into a fight, with whatever the player has in his hands.</summary>
[Trait("Speed", "Slow")]
public sealed class MenuJourneyTests : IDisposable
{
    public enum By
    {
        Keys,
        Pad,
        Mouse,
        Fingers,
    }

    PlayedField field = null!;
    By hands;

    public MenuJourneyTests() => PlayedField.Size = (1280, 720);

    public void Dispose()
    {
        SetFingers(false);
        field.Dispose();
        PlayedField.Size = (320, 180);
    }

    static void SetFingers(bool isTouch)
    {
        InputSettingUtility.SetTouchGamepadEnabled(!isTouch);
        InputSettingUtility.DestroyInstances();
    }

    static MainMenuScreen Menu => MenuManager.Instance.Screen!;

    static OwnedCharacterData Member(int status) => UserDataManager.Instance.OwnedCharacterList.Find(c => c.characterStatusId == status)!;

    static OwnedCharacterData Ilse => Member(Rows.CharacterStatus.ilse);
    static OwnedCharacterData Bram => Member(Rows.CharacterStatus.bram);

    void Click(Node node)
    {
        var box = node.Box!;
        var place = box.ToWindow(new(box.Area.X + box.Area.Width / 2, box.Area.Y + box.Area.Height / 2));
        field.Host.Click(place.X, place.Y);
    }

    void Press(Key key, PadAction action)
    {
        if (hands == By.Pad)
            field.Host.Tap(action);
        else
            field.Host.Tap(key);
    }

    void Choose<T>(Func<T, bool> isWanted)
    {
        field.Host.Step(40);
        for (int i = 0; Menu.Find(e => e is T t && isWanted(t)) is null; i++)
        {
            Assert.True(i < 4, $"There is no such {typeof(T).Name}");
            Back();
        }
        var (list, index) = Menu.Find(e => e is T t && isWanted(t))!.Value;
        if (hands is By.Keys or By.Pad)
        {
            for (int i = 0; list.Index != index && i < list.Count; i++)
                switch (list.KeyTo(index).Name)
                {
                    case var name when name == System.Input.Key.Left.Name:
                        Press(Key.LeftArrow, PadAction.Left);
                        break;
                    case var name when name == System.Input.Key.Right.Name:
                        Press(Key.RightArrow, PadAction.Right);
                        break;
                    case var name when name == System.Input.Key.Up.Name:
                        Press(Key.UpArrow, PadAction.Up);
                        break;
                    default:
                        Press(Key.DownArrow, PadAction.Down);
                        break;
                }
            Assert.Equal(index, list.Index);
            Press(Key.Z, PadAction.Enter);
            return;
        }
        bool isLookedAt = list.Index == index;
        var row = (Component)((dynamic)list).RowOf(index);
        Click(row.Node);
        field.Host.Step(20);
        if (list is { Turn: ListTurn.Fingers, IsOneTap: false } && !isLookedAt)
            Click(row.Node);
    }

    void Back()
    {
        field.Host.Step(20);
        if (hands == By.Fingers)
            Click(Menu.Find("back")!.Node);
        else if (hands == By.Mouse)
            field.Host.Tap(Key.Mouse1);
        else
            Press(Key.X, PadAction.Cancel);
        field.Host.Step(20);
    }

    [Theory]
    [InlineData(By.Keys)]
    [InlineData(By.Pad)]
    [InlineData(By.Mouse)]
    [InlineData(By.Fingers)]
    public void All_of_it_counts_in_the_next_fight(By hands)
    {
        this.hands = hands;
        field = PlayedField.On("saltmouth", 1, () => SetFingers(hands == By.Fingers));
        Interpreter.DataStorage.Instance.Set("ScenarioFlag1", 16, 1); // trades can be changed
        new UserDataClient().AddReleaseJob(Rows.Job.lamplighter);
        Ilse.LearningAbilitys.Add(Rows.Content.run_up);
        new OwnedCharacterClient().AddAbility(
            Ilse.Id,
            MasterManager.GetList<Ability>().First(a => a is { AbilityGroupId: 1, AbilityLv: 1, MenuFunctionGroupId: not 0 }).Id
        );
        foreach (var content in MasterManager.GetList<Content>().Where(c => c is { TypeId: 2 or 3 }))
            new OwnedItemClient().AddOwnedItem(content.Id, 2);
        Bram.Parameter.CurrentHP = 1;
        string worn = Bram.EquipmentData[EquipSlotType.Slot1]!.Name;

        if (hands == By.Fingers)
            field.Host.Click(85, 652); // the button in the corner
        else
            Press(Key.Return, PadAction.Menu);
        field.Until(State.Menu);
        field.Host.Until(() => Menu is { IsOpen: true }, 3);

        Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Job);
        Choose<PartyPlace>(p => p.Member?.Id == Ilse.Id);
        Choose<Coat>(c => c.Job.Id == Rows.Job.lamplighter);
        Choose<CommandEntry>(_ => true); // yes
        Choose<CommandEntry>(_ => true); // abilities may be set
        if (hands != By.Fingers) // they begin at the first place that can be filled
            Choose<AbilityEquipData>(a => a is { IsFixed: false, ContentId: 0 });
        Choose<AbilityEquipData>(a => a.ContentId == Rows.Content.run_up);
        Back();
        Choose<CommandEntry>(_ => true); // the best was put on
        Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Equipment);
        Choose<PartyPlace>(p => p.Member?.Id == Bram.Id);
        if (hands == By.Fingers)
            Click(Menu.Find("best")!.Node);
        else
            Choose<CommandEntry>(c => c.Text == MenuText.Of("MENU_EQUIPMENT_MOST_POWERFUL"));
        Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Magic);
        Choose<PartyPlace>(p => p.Member?.Id == Ilse.Id);
        Choose<CraftKind>(k => k.IsKnown);
        Choose<Craft>(c => c.IsUsable);
        Choose<OwnedCharacterData>(m => m.Id == Bram.Id);
        Choose<MenuCommandEntry>(c => c.Id == MenuCommandId.Sort);
        Choose<PartyPlace>(p => p.Index == 0);
        Choose<PartyPlace>(p => p.Index == 1);
        field.Host.Step(60);
        for (int i = 0; i < 4 && PlayedField.Now == State.Menu; i++)
            Back();
        field.Until(State.Player);

        Scenes.Any<MainGame>()!.GetEventProcedureHandle()!.EventEncount(MasterManager.GetData<MonsterParty>(2)!, true, 0, 0, 0);
        field.Host.Until(() => BattlePlugManager.Instance.GetPlayerUnits() is { Length: 3 }, 10);
        var fighters = BattlePlugManager.Instance.GetPlayerUnits().OrderBy(u => u.corpsIndex).Select(u => u.ownedCharacterData!).ToList();
        Assert.Equal((Bram.Id, Ilse.Id), (fighters[0].Id, fighters[1].Id));
        Assert.NotEqual(worn, fighters[0].EquipmentData[EquipSlotType.Slot1]!.Name);
        Assert.True(fighters[0].Parameter.CurrentHP > 1);
        Assert.Equal(Rows.Job.lamplighter, fighters[1].JobId);
        Assert.Contains(fighters[1].CommandList, c => c.Id == Rows.Command.run_up);
    }
}
