using System.Numerics;
using Engine;

namespace Vorn.UI;

/// <summary>A picture on the wall with its label. The lamp burns over the chosen one, the others hang in the dark.</summary>
public sealed partial class GalleryRow : ChoiceRow<GalleryPicture>
{
    Vector2 room;
    float left,
        fittedWidth;

    partial Box frame { get; set; }
    partial Box label { get; set; }
    partial Picture picture { get; set; }

    /// <summary>What is seen beside one that doesn't fill its frame.</summary>
    partial Node mat { get; set; }
    partial Node dim { get; set; }
    partial Label number { get; set; }
    partial Label title { get; set; }

    protected override void Show(GalleryPicture entry)
    {
        if (room == default)
            (room, left) = (picture.Box.Measured, picture.Box.Offset.X);
        picture.Node.Active = mat.Active = entry.IsKnown;
        entry.Hang(picture, room);
        picture.Box.Offset = picture.Box.Offset with { X = left + (room.X - picture.Box.Size.X) / 2 };
        number.Text = ExhibitText.Number(entry);
        title.Text = entry.Name;
    }

    protected override void OnUpdate()
    {
        if (Node.Box!.Measured.X is var width && width != fittedWidth)
            Fit(fittedWidth = width);
    }

    /// <summary>In a narrow window the picture is smaller, so that its label has room.</summary>
    void Fit(float width)
    {
        const float gap = 16;
        float scale = Math.Clamp((width - label.Size.X - gap) / frame.Size.X, .5f, 1);
        frame.Node.Scale = new(scale, scale, 1);
        label.Offset = label.Offset with { X = frame.Size.X * scale + gap };
    }

    protected override void SetTextColor(Color color)
    {
        number.Color = title.Color = color;
        dim.Active = picture.Node.Active && color != TextColors.Yellow;
    }
}
