using Vorn.Data.Master;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls that let the player pick something or look at it, and wait for him.</summary>
static class PickCalls
{
    /// <summary>In narrow letters; a wide one takes the room of two.</summary>
    const int longestName = 16;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["OpenLeftLuggage"] = static c =>
        {
            if (c.IsFirstClock)
                WarehouseWindowClient.Instance.Open();
            return WarehouseWindowClient.Instance.IsOpen ? Blank : Next;
        },
        ["OpenPartySetting"] = AskWhoStays,
        ["物知り爺さん表示"] = static c =>
        {
            if (c.IsFirstClock)
                PlayDataClient.Instance.Open();
            return PlayDataClient.Instance.IsOpen ? Blank : Next;
        },
        ["OpenRing"] = static c =>
        {
            if (c.IsFirstClock)
                ColosseumWindowClient.Instance.Open();
            return ColosseumWindowClient.Instance.IsOpen ? Blank : Next;
        },
        ["FightForStake"] = static _ => FightForStake(),
        ["EnterNameHero"] = EnterNameHero,
        ["PickThing"] = static c => Pick(c, PickedKind.UseItem),
        ["PickImportantThing"] = static c => Pick(c, PickedKind.ImportantItem),
        ["PickStation"] = static c => Pick(c, PickedKind.Station),
        ["PickName"] = static c => Pick(c, PickedKind.Name),
        ["WriteName"] = WriteName,
    };

    /// <summary>The scene goes on with the script that is called like this one and "_over".</summary>
    static Result FightForStake()
    {
        var party = Leaving.FindParty(ColosseumWindowClient.Get(ColosseumWindowClient.kMonsterParty));
        Integrator.Instance!.ReserveScript(Integrator.Instance.scriptName + "_over");
        return Leaving.Fight(() => Field.Events.EventEncount(party, false, 0, 0, ColosseumWindowClient.Get(ColosseumWindowClient.kItem)));
    }

    /// <summary>The answer is the number of the one who stays behind from now on, as for "StayWithTheLamp"; 0 when nothing changes.</summary>
    static Result AskWhoStays(MainCore c)
    {
        if (c.IsFirstClock)
        {
            DataStorage.Instance.SetMessageSelection(0);
            PartySettingClient.Instance.AskWhoStays(static member => DataStorage.Instance.SetMessageSelection(member.characterStatusId));
        }
        return PartySettingClient.Instance.IsOpen ? Blank : Next;
    }

    /// <summary>The player writes a name for a place that has none; the answer is 1 when he gives up.</summary>
    static Result WriteName(MainCore c)
    {
        if (c.IsFirstClock)
        {
            c.i[0] = 0;
            DataStorage.Instance.SetMessageSelection(1);
            KeyboardManager.Instance.ShowKeyboard(
                UserDataManager.Instance.WrittenName,
                text =>
                {
                    UserDataManager.Instance.WrittenName = text.SubstringInByte(longestName);
                    new OwnedCharacterClient().UpdateChracterName();
                    DataStorage.Instance.SetMessageSelection(0);
                    c.i[0] = 1;
                },
                () => c.i[0] = 1
            );
        }
        return c.i[0] == 0 ? Blank : Next;
    }

    /// <summary>Before it, she has the name from the beginning; the answer is 1 when the player leaves it at that.</summary>
    static Result EnterNameHero(MainCore c)
    {
        if (c.IsFirstClock && Membership.Find(1) is { } hero)
        {
            new OwnedCharacterClient().UpdateName(
                hero.Id,
                ContentUtitlity.Text(MasterManager.GetData<CharacterStatus>(hero.characterStatusId)?.MesIdName ?? "")
            );
            ChangeSingleNameManager.Instance.Open(hero);
        }
        DataStorage.Instance.SetMessageSelection(ChangeSingleNameManager.Instance.IsNamed ? 0 : 1);
        return ChangeSingleNameManager.Instance.IsOpen ? Blank : Next;
    }

    static Result Pick(MainCore c, PickedKind kind)
    {
        if (c.IsFirstClock)
            SelectFieldContentClient.Instance.Open(kind);
        return SelectFieldContentClient.Instance.IsSelectComplete ? Next : Blank;
    }
}
