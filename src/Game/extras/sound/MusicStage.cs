using Engine;
using Vorn.Data.Master;

namespace Vorn.UI;

/// <summary>
/// The stage of the barrel organ. One of the party walks while the land rolls by behind; others come along, one at a time, and dance with whoever walks there.
/// When the music stops everybody waits for it.
/// </summary>
public sealed partial class MusicStage : Component
{
    const float restBetween = 1;

    readonly LiveList<Picture> land = new();
    readonly LiveList<Animator> listeners = new();
    float rolled;
    int lastToCome;

    /// <summary>The land rolls, and whoever is there walks; not while they dance.</summary>
    bool isRolling = true;

    internal Queue<SoundNpcList> Coming { get; } = [];

    partial Box view { get; set; }
    internal partial StageFigure host { get; set; }
    internal partial StageFigure guest { get; set; }
    partial MusicNotes notes { get; set; }

    /// <summary>Units in a second by which the land rolls.</summary>
    public float Speed { get; set; }
    public bool IsPlaying { get; set; }

    protected override void OnStart()
    {
        var party = MasterManager.GetList<SoundPcList>().ToList();
        if (party.Count == 0)
            return;
        host.Become(GroupOf(party[Chance.Play.Int(0, party.Count)].MapobjectId));
        guest.Node.Active = false;
        Run(Visits());
    }

    static string GroupOf(int person) => MasterManager.GetData<Mapobject>(person)?.AssetName ?? "";

    protected override void OnUpdate()
    {
        foreach (var listener in listeners.Living())
            listener.Set("Plays", IsPlaying);
        bool isWalking = IsPlaying && isRolling;
        if (isWalking)
        {
            Roll();
            host.Walk();
        }
        else if (isRolling)
            host.Stand();
        notes.Update(isWalking, host.X);
    }

    /// <summary>Two pictures side by side, which follow each other without end.</summary>
    void Roll()
    {
        float width = land[0]?.Box.Measured.X ?? 1;
        rolled = (rolled + Speed * Clock.Delta) % width;
        for (int i = 0; i < land.Count; i++)
            if (land[i] is { } picture)
                picture.Box.Offset = picture.Box.Offset with { X = rolled - i * width };
    }

    IEnumerator<Wait> Visits()
    {
        DrawGuests();
        while (true)
        {
            yield return Wait.For(Music(restBetween));
            if (!Coming.TryDequeue(out var visit))
            {
                DrawGuests();
                continue;
            }
            guest.Node.Active = true;
            guest.Become(GroupOf(visit.MapobjectId));
            guest.X = -Edge;
            yield return Wait.For(Dance(visit));
            while (guest.X < Edge)
            {
                GuestWalks(.3f);
                yield return Wait.Frame;
            }
            guest.Node.Active = false;
        }
    }

    /// <summary>Just out of sight.</summary>
    float Edge => (view.Measured.X + guest.Width) / 2;

    /// <summary>So long, and on until music plays.</summary>
    IEnumerator<Wait> Music(float seconds)
    {
        while ((seconds -= Clock.Delta) > 0 || !IsPlaying)
            yield return Wait.Frame;
    }

    /// <summary>Everybody comes once in an order of its own, then all of them anew: never whoever walks there already, and nobody twice in a row.</summary>
    void DrawGuests()
    {
        var rows = MasterManager
            .GetList<SoundNpcList>()
            .Where(r => r.MapobjectId != lastToCome && GroupOf(r.MapobjectId) != host.Group)
            .ToList();
        while (rows.Count > 0)
        {
            var drawn = rows[Chance.Play.Int(0, rows.Count)];
            Coming.Enqueue(drawn);
            rows.RemoveAll(r => r.MapobjectId == drawn.MapobjectId);
            lastToCome = drawn.MapobjectId;
        }
    }
}
