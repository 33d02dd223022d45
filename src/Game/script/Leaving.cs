using Engine;
using Vorn.Data.Master;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Map;
using Vorn.Scene;
using static Vorn.Interpreter.Result;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Interpreter.Instructions;

/// <summary>Ways from a scene to another map, into a fight or to a screen. Most end the script, and may name another one that follows.</summary>
static class Leaving
{
    /// <summary>Behind the parties of "Encount" stand the effect that leads into the fight, and the flag that is set once it is over.</summary>
    const int kEncountEffect = 4,
        kEncountTold = 5;

    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["ChangeMap"] = ChangeMap,
        ["Encount"] = Encount,
        ["EncountBoss"] = EncountBoss,
        ["GoToTitle"] = GoToTitle,
        ["ShowHelpAndExit"] = _ => Leave(EndCondition.kShowHelp),
        ["ShowGpsMenu"] = _ =>
        {
            Field.Map.ShowGpsMenu();
            return Next;
        },
        ["OpenSaveWindow"] = c =>
        {
            if (c.IsFirstClock)
                SaveWindowClient.Instance.Open(c.Int(0, 0) == 0);
            return c.IsFirstClock || SaveWindowClient.Instance.IsOpen() ? Blank : Next;
        },
        ["AutoSave"] = AutoSave,
    };

    static Result GoToTitle(MainCore c)
    {
        var game = Scenes.Any<MainGame>() ?? throw Field.None();
        game.ChangeState(State.GotoTitle);
        return Leave(EndCondition.kGoToTitle);
    }

    internal static Result Leave(EndCondition how)
    {
        Integrator.Instance!.SetEndCondition(how);
        return End;
    }

    /// <summary>Runs on the next map, or after the fight. Only what can happen may book it.</summary>
    static void ReserveNextScript(MainCore c)
    {
        if (c.Text(0, "") is { Length: > 0 } next)
            Integrator.Instance!.ReserveScript(next);
    }

    static Result ChangeMap(MainCore c)
    {
        var events = Field.Events;
        if (!Integrator.Instance!.ChangeMapReady)
            return Halt;
        if (MasterManager.GetData<Data.Master.Map>(c.Int(0)) is null)
            throw new ErrorFactorBase($"Invalid MapID ({c.Int(0)})");
        var request = new LoadData();
        request.NextMapData(c.Int(0), c.Int(1), c.Int(2) != 0 ? ViewType.Bird : ViewType.Normal);
        var (skipFade, skipBgm) = (c.Int(3) != 0, c.Int(4) != 0);
        ReserveNextScript(c);
        events.EventGotoMap(request, skipFade, skipBgm);
        return Leave(EndCondition.kChangeMap);
    }

    /// <summary>One of the parties that are named.</summary>
    static Result Encount(MainCore c)
    {
        var parties = new List<int>();
        for (int i = 0; i < kEncountEffect && i < c.Ints.Length; i++)
            if (c.Ints[i] != 0)
                parties.Add(c.Ints[i]);
        if (parties.Count == 0)
            throw new ErrorFactorBase("No available probability slot");
        var party = FindParty(parties[Chance.Play.Int(0, parties.Count)]);
        ReserveNextScript(c);
        Integrator.Instance!.FlagAfterFight = c.Int(kEncountTold, 0);
        return Fight(() => Field.Events.EventEncount(party, false, GroundBelow(), c.Int(kEncountEffect, 0), 0));
    }

    static Result EncountBoss(MainCore c)
    {
        int x = c.Int(1),
            y = c.Int(2);
        Field.Map.ConversionMapRangeCell(ref x, ref y);
        var party = FindParty(c.Int(0));
        ReserveNextScript(c);
        return Fight(() => Field.Events.EventEncountBoss(party, new(x, y), 0));
    }

    internal static MonsterParty FindParty(int id) =>
        MasterManager.GetData<MonsterParty>(id) ?? throw new ErrorFactorBase($"Invalid PartyID ({id})");

    /// <summary>One fights on the ground below the player's feet. Only large maps have such grounds; elsewhere the party tells where.</summary>
    internal static int GroundBelow() => Field.Map.GetCurrentFootInformation(true)?.BattleBgAssetId ?? 0;

    /// <summary>The player waits where the scene was looking.</summary>
    internal static Result Fight(Action begin)
    {
        if (Field.Entities.GetPlayerEntity() is { } player && Field.Entities.GetFieldEntity(0) is { } view)
            (player.Node.Place, player.Node.Layer) = (view.Node.Place, view.Node.Layer);
        begin();
        return Leave(EndCondition.kEncount);
    }

    /// <summary>The saved player stands where his figure stands in the scene.</summary>
    static Result AutoSave(MainCore c)
    {
        if (!c.IsFirstClock)
        {
            SaveSlotManager.Instance.SaveAutomatically().Forget();
            return Next;
        }
        if (
            Field.Entities.GetPlayerEntity() is not { } player
            || Field.Entities.GetFieldEntity(Integrator.Instance!.GetEntityIdOfFirstMember()) is not { } leader
        )
            return Blank;
        Follow(player, leader);
        Field.Entities.GetFieldEntity(0)?.Node.Place = leader.Node.Place;
        return Blank;
    }

    static void Follow(FieldEntity player, FieldEntity leader)
    {
        (player.Node.Place, player.Node.Layer) = (leader.Node.Place, leader.Node.Layer);
        player.LookAt(leader.GetNormalizedDirectionVector(), false);
        player.CueAnimation(leader.GetCurrentAnimKey(), -1);
    }
}
