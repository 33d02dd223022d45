namespace ContentBuilder.Pictures.Places;

/// <summary>A ground that goes on from cell to cell: floorboards, slabs, carpet.</summary>
sealed class Pattern(Picture picture)
{
    readonly int columns = picture.Width / 16,
        rows = picture.Height / 16;
    readonly Board.Stamp[] cells =
    [
        .. Enumerable
            .Range(0, picture.Width * picture.Height / 256)
            .Select(i => new Board.Stamp(picture.Part(i % (picture.Width / 16) * 16, i / (picture.Width / 16) * 16, 16, 16))),
    ];

    public void Lay(Board board, int x, int y) => board.Lay(cells[x % columns + y % rows * columns], x * 16, y * 16);
}
