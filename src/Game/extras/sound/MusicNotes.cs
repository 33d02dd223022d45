using System.Numerics;
using Engine;

namespace Vorn.UI;

/// <summary>While music plays a note rises each second from whoever walks to it; when it stops they are soon gone. The template has one of each kind.</summary>
public sealed partial class MusicNotes : Component
{
    struct Way
    {
        public float Age,
            Left, // of its strength
            Phase,
            Rise;
    }

    const float interval = 1,
        life = 1.5f,
        fadeTime = .5f,
        drift = 40,
        ahead = 35;

    readonly LiveList<Picture> notes = new();
    Way[] ways = [];
    float waited;
    int last = -1;

    /// <summary>Where they begin, from whoever walks.</summary>
    public float Height { get; set; }

    protected override void OnStart()
    {
        ways = new Way[notes.Count];
        foreach (var note in notes.Living())
            note.Node.Active = false;
    }

    /// <summary>Once a frame.</summary>
    public void Update(bool isRising, float x)
    {
        if (isRising && (waited += Clock.Delta) >= interval)
        {
            waited = 0;
            Begin(x);
        }
        for (int i = 0; i < ways.Length; i++)
            if (notes[i] is { Node.Active: true } note)
                Move(note, ref ways[i], isRising);
    }

    /// <summary>Never the same kind twice.</summary>
    void Begin(float x)
    {
        if (ways.Length < 2)
            return;
        last = (last + Chance.Play.Int(1, ways.Length) + ways.Length) % ways.Length;
        ways[last] = new()
        {
            Left = 1,
            Phase = Chance.Play.Float(0, MathF.Tau),
            Rise = Chance.Play.Float(0, .5f),
        };
        notes[last]?.Node.Active = true;
        notes[last]?.Box.Offset = new(x - ahead, Height);
    }

    static void Move(Picture note, ref Way way, bool isRising)
    {
        float frames = Clock.Delta * 60;
        way.Age += Clock.Delta;
        way.Phase += .1f * frames;
        if (!isRising || way.Left < 1)
            way.Left -= Clock.Delta / fadeTime;
        note.Box.Offset += new Vector2(-drift * Clock.Delta, (MathF.Sin(way.Phase) + way.Rise) * frames);
        note.Color = note.Color.WithAlpha(Math.Max(0, way.Left));
        note.Node.Active = way.Age < life && way.Left > 0;
    }
}
