/*
 * Builds a tree of nodes from the split lines of one template. Build makes the root and starts
 * Block, which sends each line to Words, if it is about the node above, or to Child, which finds
 * or makes a node and calls Block again for what is deeper. They share one cursor, so whatever
 * takes deeper lines, as Inner does for records, leaves it behind them. Names and links are only
 * gathered on the way; Bind runs once the tree is complete. Mistakes go to Problems and reading
 * goes on.
 */
namespace Engine;

/// <summary>Turns the lines of one file into sleeping nodes: first the tree with its components, then values, names and links.</summary>
sealed partial class TemplateBuilder(Template template)
{
    TemplateLine[] lines = [];
    /// <summary>
    /// at is the next line to read; it moves on before a line is handled, since handling may take
    /// the deeper ones. line is the number that Problem prints.
    /// </summary>
    int at,
        line;
    readonly Dictionary<Node, int> made = []; // by which line; what parts brought is not in it
    string near = ""; // the first class of the file; of several with one name those beside it are meant

    /// <summary>For new values of a tree that is alive.</summary>
    internal TemplateBuilder(Template template, Node live)
        : this(template) => Root = live;

    internal Template Template => template;
    internal Node Root { get; private set; } = null!;
    internal List<string> Problems { get; } = [];

    internal void Problem(string text) => Problems.Add($"{template.Address}:{line}: {text}");

    /// <summary>
    /// Once per builder: at, made and Problems are not set back.
    /// </summary>
    internal void Build(TemplateLine[] file)
    {
        lines = file;
        // Only a first line that begins with + speaks of the root, and here only the part it names
        // counts. The cursor stays at 0, so Block reads the line again for its other words.
        Root = Begin(file is [{ Words: ["+", ..] and var words }, ..] ? words : [], template.Name, World.Shelf);
        Root.Origin = template;
        Component? last = null;
        Block(-1, Root, ref last);
        Box.Complete(Root);
        Bind();
    }

    /// <summary>Lines deeper than the given indent: nodes, "+" lines about the node above them, and settings of the last component.</summary>
    void Block(int indent, Node node, ref Component? last)
    {
        // Child and Words move the cursor too, so a line seen here is one that they left. A
        // setting after a child still goes to the last component of this node, since Child keeps a
        // last of its own.
        while (at < lines.Length && lines[at].Indent > indent)
        {
            var l = lines[at++];
            line = l.Number;
            string first = l.Words[0];
            if (first == "+")
                Words(node, l.Words.AsSpan(1), l.Indent, ref last);
            else if (first.EndsWith(':') || TemplateText.IsSetting(first, out _, out _))
                Words(node, l.Words, l.Indent, ref last);
            else
                Child(node, l);
        }
    }

    /// <summary>A new node, or several; or one that is there already because a part brought it.</summary>
    void Child(Node parent, TemplateLine l)
    {
        string name = TemplateText.Plain(l.Words[0]);
        int times = 1,
            start = at;
        if (name.LastIndexOf('*') is > 0 and var star && int.TryParse(name.AsSpan(star + 1), out times))
            name = name[..star];
        for (int i = 0; i < times; i++)
        {
            // Each round reads the same deeper lines: with Slot*3 and two lines below it, the
            // cursor goes back to the first of them.
            at = start;
            line = l.Number;
            // With times above 1 nothing is looked up, or the second round would find the node of
            // the first.
            var child = times == 1 ? parent.Find(name) : null;
            // A node that a part brought may be named here to change it; one that a line of this
            // file made gets a message, though the words are still applied to it. A path with / is
            // exempt, as it can only mean a node that is there.
            if (child is not null && made.TryGetValue(child, out int before) && !name.Contains('/'))
                Problem($"'{name}' stands in line {before} already and is one node: give this one a name of its own and also={name}");
            if (child is null)
            {
                if (name.Contains('/'))
                    Problem($"there is no node '{name}' below {parent.Name}");
                child = Begin(l.Words, name, parent);
                made.Add(child, l.Number);
            }
            Component? last = null;
            Words(child, l.Words.AsSpan(1), l.Indent, ref last);
            Block(l.Indent, child, ref last);
            names.Add((name, child, l.Number));
        }
    }

    /// <summary>An empty node, or a copy of the part that one of its words names.</summary>
    Node Begin(string[] words, string name, Node parent)
    {
        if (words.FirstOrDefault(w => w[0] == '<') is { } part)
        {
            // A template cannot hold a copy of itself, so its own name gets the message too. The
            // node is then an empty one, and its lines are read as usual.
            if (template.Library.Find(part.Trim('<', '>'), template.Folder) is { } other && other != template)
            {
                var copy = other.Copy(parent);
                copy.Name = name;
                return copy;
            }
            Problem($"there is no template {part}{NearName.Hint(part.Trim('<', '>'), template.Library.Names)}");
        }
        return new Node(name, parent);
    }

    /// <summary>The shape of a word tells what it is; see content/TEMPLATES.md.</summary>
    void Words(Node node, ReadOnlySpan<string> words, int indent, ref Component? last)
    {
        for (int i = 0; i < words.Length; i++)
        {
            string w = words[i];
            if (w[0] == '<')
                continue;
            // The order of the tests counts: Size=44 and Material: begin with a capital too, so
            // records and settings must be tried before components. What no test claims is left to
            // the Box.
            if (w[0] == '.')
                Style(node, w, ref last);
            else if (w[0] == '"')
            {
                Find(node, "Label", ref last);
                Main(last, TemplateText.Plain(w));
            }
            else if (TemplateText.IsLink(w, out string what, out string operation, out string arguments))
                links.Add((last, what, operation, arguments, node, line));
            else if (w.EndsWith(':'))
            {
                Set(last, w[..^1], new() { Inner = Inner(words[(i + 1)..], indent), Builder = this });
                return;
            }
            else if (TemplateText.IsSetting(w, out string member, out string value))
            {
                if (!OfNode(node, member, value))
                    Set(last, member, new() { Text = value, Builder = this });
            }
            else if (char.IsUpper(w[0]))
            {
                var (name, main) = TemplateText.Split(w);
                Find(node, name, ref last);
                if (main != "")
                    Main(last, main);
            }
            else if (w == "off")
                node.Active = false;
            else if (!(node.Box ?? node.Add<Box>()).Read(w))
                Problem($"'{w}' is no size, place or anchor");
        }
    }

    /// <summary>The lines of a style stand in place of its word; they may hold records of their own.</summary>
    void Style(Node node, string word, ref Component? last)
    {
        var (name, main) = TemplateText.Split(word[1..]);
        if (template.Library.Style(name, template.Folder) is { } style)
        {
            // Swapped before the first words are read, because a record among them takes its
            // deeper lines from lines and at, and must end with the style. line is kept as well,
            // since Inner moves it.
            var (outer, place, number) = (lines, at, line);
            (lines, at) = (style, 1);
            Words(node, style[0].Words.AsSpan(1), style[0].Indent, ref last);
            // at++ is evaluated first, so at - 1 is the same line, and the cursor is past it
            // before Words reads on.
            while (at < lines.Length)
                Words(node, lines[at++].Words, lines[at - 1].Indent, ref last);
            (lines, at, line) = (outer, place, number);
        }
        else
            Problem($"there is no style .{name}{NearName.Hint(name, template.Library.StyleNames(template.Folder))}");
        if (main != "")
            Main(last, main);
    }

    /// <summary>The component of this class on the node, added if need be.</summary>
    void Find(Node node, string name, ref Component? last)
    {
        // Game.Button is compared as Button. A component that a part or an earlier word brought is
        // used again, but an IRepeatable is added each time.
        string shortName = name[(name.LastIndexOf('.') + 1)..];
        foreach (var p in node.Components)
            if (p.GetType().Name == shortName && p is not IRepeatable)
            {
                last = p;
                return;
            }
        var meant = ClassTable.Meant(name, near);
        if (meant.Count > 1)
            Problem($"{name} may be {string.Join(" or ", meant)}: write more of its name");
        last = ClassTable.Make<Component>(name, near);
        if (last is null)
        {
            Problem($"there is no component {name}{NearName.Hint(name, ClassTable.Names)}");
            return;
        }
        if (near == "" && last.GetType().Assembly != typeof(Node).Assembly)
            near = meant[^1];
        if (last is Graphic && node.Get<Graphic>() is { } hidden)
            Problem($"{name} hides the {hidden.GetType().Name}: a node draws one of them");
        node.Add(last);
    }

    /// <summary>
    /// True means that the member belongs to the node, even if the value was bad: the message is
    /// given here, and Words does not offer the setting to a component.
    /// </summary>
    bool OfNode(Node node, string member, string value)
    {
        var v = new TemplateValue { Text = value, Builder = this };
        bool good = true;
        switch (member)
        {
            case "also":
                names.Add((value, node, line));
                break;
            case "layer":
                if (good = v.Is<Layer>(out var layer))
                    node.Layer = layer;
                break;
            case "at":
                if (good = v.Is<System.Numerics.Vector3>(out var place))
                    node.Place = place;
                break;
            case "turn":
                // A number alone is a turn about z: 90 becomes (0, 0, 90).
                if (good = v.Is<System.Numerics.Vector3>(out var turn))
                    node.Turn = value.Contains(',') ? turn : new(0, 0, turn.Z);
                break;
            case "scale":
                // Two numbers leave z at 1, not at the 0 that a missing third one reads as: 2,3
                // becomes (2, 3, 1).
                if (good = v.Is<System.Numerics.Vector3>(out var scale))
                    node.Scale = value.Count(c => c == ',') == 1 ? scale with { Z = 1 } : scale;
                break;
            default:
                return false;
        }
        if (!good)
            Problem($"'{member}' cannot be '{value}'");
        return true;
    }

    /// <summary>The settings of a record: the rest of the line and all deeper lines.</summary>
    List<TemplateSetting> Inner(ReadOnlySpan<string> words, int indent)
    {
        var into = new List<TemplateSetting>();
        Inner(into, words, indent);
        return into;
    }

    void Inner(List<TemplateSetting> into, ReadOnlySpan<string> words, int indent)
    {
        for (int i = 0; i < words.Length; i++)
        {
            if (words[i].EndsWith(':'))
            {
                // Kept because the inner call moves line on. That call also takes the rest of the
                // words and the deeper lines, so nothing is left for this level.
                int number = line;
                into.Add(new(words[i][..^1], new() { Inner = Inner(words[(i + 1)..], indent), Builder = this }, number));
                return;
            }
            if (TemplateText.IsSetting(words[i], out string member, out string value))
                into.Add(new(member, new() { Text = value, Builder = this }, line));
            else
                Problem($"'{words[i]}' is no setting");
        }
        while (at < lines.Length && lines[at].Indent > indent)
        {
            var l = lines[at++];
            line = l.Number;
            Inner(into, l.Words, l.Indent);
        }
    }
}
