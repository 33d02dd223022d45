using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>System calls that let the player pick something or look at it, and wait for him.</summary>
static class PickCalls
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["OpenLeftLuggage"] = static c =>
        {
            if (c.IsFirstClock)
                WarehouseWindowClient.Instance.Open();
            return WarehouseWindowClient.Instance.IsOpen ? Blank : Next;
        },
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
        ["PickName"] = static c => Pick(c, PickedKind.Name),
    };

    /// <summary>The scene goes on with the script that is called like this one and "_over".</summary>
    static Result FightForStake()
    {
        var party = Leaving.FindParty(ColosseumWindowClient.Get(ColosseumWindowClient.kMonsterParty));
        Integrator.Instance!.ReserveScript(Integrator.Instance.scriptName + "_over");
        return Leaving.Fight(() => Field.Events.EventEncount(party, false, 0, 0, ColosseumWindowClient.Get(ColosseumWindowClient.kItem)));
    }

    /// <summary>Before it, she has the name from the beginning.</summary>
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
        return ChangeSingleNameManager.Instance.IsOpen ? Blank : Next;
    }

    static Result Pick(MainCore c, PickedKind kind)
    {
        if (c.IsFirstClock)
            SelectFieldContentClient.Instance.Open(kind);
        return SelectFieldContentClient.Instance.IsSelectComplete ? Next : Blank;
    }
}
