namespace Engine;

/// <summary>
/// Chooses one of several texts from a list that opens. The list is a copy of the hidden child "Template" with its "Viewport", "Content"
/// and "Item".
/// </summary>
public sealed partial class DropDown : Control, IMain, IClickListener
{
    const int BlockerFront = 1,
        ListFront = 2;

    partial Node? list { get; set; }
    partial Node? blocker { get; set; }

    public string Main => nameof(Value);
    public List<string> Options { get; } = [];

    /// <summary>The place of the chosen text; reported only when it differs.</summary>
    public int Value
    {
        get;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (field == value)
                return;
            field = value;
            Refresh();
            Tell(Changed, value, nameof(Changed));
        }
    }
    public Action<int>? Changed { get; set; }

    /// <summary>Shows the chosen text.</summary>
    public partial Label? Caption { get; set; }
    public bool IsOpen => list != null;

    protected override void OnWake()
    {
        Node.Find("Template")?.Active = false;
        Refresh();
    }

    protected override void OnHidden() => Close();

    public void OnPointerClick(Pointer pointer)
    {
        if (IsUsable && pointer.Button == PointerButton.Left)
            Open();
    }

    /// <summary>Shows the chosen text again, after <see cref="Options"/> changed.</summary>
    public void Refresh() => Caption?.Text = Value < Options.Count ? Options[Value] : "";

    /// <summary>Opens the list as the child "Dropdown List", and a "Blocker" over the rest of the canvas that closes it when pressed.</summary>
    public void Open()
    {
        if (IsOpen || !IsRunning || Node.Find("Template") is not { } template)
            return;
        var opened = list = template.Copy(Node);
        opened.Name = "Dropdown List";
        opened.Box?.Front = ListFront;
        if (opened.Get<Group>() is null)
            opened.Add<Group>();
        if (opened.Find("Viewport/Content") is { } content && content.Find("Item") is { } row)
            Fill(content, row);
        opened.Active = true;

        var root = Node;
        while (root.Get<Canvas>() is null && root.Parent is { } up)
            root = up;
        var cover = blocker = new Node("Blocker", root);
        var box = cover.Add<Box>();
        box.Tie(Anchor.Fill);
        box.Front = BlockerFront;
        cover.Add<HitArea>();
        cover.Add<Button>().Clicked = Close;
    }

    /// <summary>One row for each text. The row that they are made from stays hidden among them.</summary>
    void Fill(Node content, Node row)
    {
        row.Active = false;
        float height = row.Box?.Measured.Y ?? 0,
            top = row.Place.Y;
        for (int i = 0; i < Options.Count; i++)
        {
            var item = row.Copy(content);
            item.Name = $"Item {i}: {Options[i]}";
            item.Place = item.Place with { Y = top - i * height };
            item.Below<Label>(asleep: true)?.Text = Options[i];
            item.Active = true;
            if (item.Get<Toggle>() is not { } toggle)
                continue;
            int number = i;
            toggle.IsOn = i == Value;
            toggle.Changed = _ =>
            {
                Value = number;
                Close();
            };
        }
        if (content.Get<Stack>() is null && content.Box is { } box)
            box.Resize(new(box.Measured.X, height * Options.Count));
    }

    public void Close()
    {
        list?.Destroy();
        blocker?.Destroy();
        list = blocker = null;
    }
}
