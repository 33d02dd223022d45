namespace Engine;

/// Values, names and links. They come when the whole tree stands, so that they may name nodes further down.
partial class TemplateBuilder
{
    readonly List<(Component Target, TemplateSetting Setting)> settings = [];
    readonly List<(string Name, Node Node, int Line)> names = [];
    readonly List<(Component? From, string Event, string Operation, string Arguments, Node Node, int Line)> links = [];
    readonly List<(string Name, Node Node, int Line)> free = []; // names that no member took

    internal IEnumerable<(Component Target, TemplateSetting Setting)> SettingsOf(Node node) => settings.Where(s => s.Target.Node == node);

    void Set(Component? target, string member, TemplateValue value)
    {
        if (target is null)
            Problem($"'{member}' follows no component");
        else
            settings.Add((target, new(member, value, line)));
    }

    void Main(Component? target, string value)
    {
        if (target is IMain m)
            Set(target, m.Main, new() { Text = value, Builder = this });
        else if (target != null)
            Problem($"{target.GetType().Name} takes no value behind its name");
    }

    void Bind()
    {
        foreach (var (target, s) in settings)
        {
            line = s.Line;
            Put(target, s);
        }
        foreach (var (name, node, n) in names)
            if (!Offer(name, node))
                free.Add((name, node, n));
        foreach (var (from, what, operation, arguments, node, n) in links)
        {
            line = n;
            Connect(from, what, operation, arguments, node);
        }
        Settle(Root);
    }

    /// <summary>The component before the word takes it, or another one of its node that has such a member.</summary>
    internal void Put(Component target, TemplateSetting s)
    {
        trouble = "";
        if (target.FillFrom(s.Member, s.Value))
            return;
        var owner = target.AllMembers.Contains(s.Member) ? target : null;
        if (owner is null)
            foreach (var other in target.Node.Components)
            {
                if (other.FillFrom(s.Member, s.Value))
                    return;
                if (other.AllMembers.Contains(s.Member))
                    owner = other;
            }
        if (owner != null)
            Problem($"{owner.GetType().Name}.{s.Member}: {(trouble != "" ? trouble : $"'{s.Value.Text ?? "a record"}' does not fit")}");
        else
            Problem($"{target.GetType().Name} has no '{s.Member}'{NearName.Hint(s.Member, target.AllMembers)}");
    }

    /// <summary>The same for the members of a record.</summary>
    internal void Put(ISettings target, TemplateSetting s)
    {
        line = s.Line;
        trouble = "";
        if (target.Put(s.Member, s.Value))
            return;
        var known = target is Record r ? r.AllMembers : [];
        if (trouble != "" || known.Contains(s.Member))
            Problem($"{target.GetType().Name}.{s.Member}: {(trouble != "" ? trouble : $"'{s.Value.Text ?? "a record"}' does not fit")}");
        else
            Problem($"{target.GetType().Name} has no '{s.Member}'{NearName.Hint(s.Member, known)}");
    }

    internal void Blame(string why) => trouble = why;

    string trouble = "";

    /// <summary>A node's name is offered upwards; the nearest component with a member of that name and kind takes it.</summary>
    bool Offer(string name, Node node)
    {
        for (var up = node.Parent; up != null && up != World.Shelf; up = up.Parent)
            if (Take(up))
                return true;
        if (template.IsScene && node.Parent == Root)
            foreach (var root in Root.Children)
                if (root != node && Take(root))
                    return true; // the roots of a scene know each other
        return false;

        bool Take(Node taker)
        {
            foreach (var c in taker.Components)
                if (c.FillFrom(name, new() { Node = node, Builder = this }))
                    return true;
            return false;
        }
    }

    /// <summary>Event>Operation: the nearest component, from the node upwards, that has the operation gets the call.</summary>
    void Connect(Component? from, string what, string operation, string arguments, Node node)
    {
        if (from is null)
        {
            Problem($"'{what}>{operation}' follows no component");
            return;
        }
        if (!from.AllEvents.Contains(what))
            foreach (var other in from.Node.Components)
                if (other.AllEvents.Contains(what))
                    from = other;
        if (!from.AllEvents.Contains(what))
        {
            Problem($"{from.GetType().Name} has no event '{what}'{NearName.Hint(what, from.AllEvents)}");
            return;
        }
        var value = new TemplateValue { Text = TemplateText.Plain(arguments) };
        for (Node? up = node; up != null; up = up.Parent)
            foreach (var c in up.Components)
                if (c.CanCall(operation, value))
                {
                    (from.Links ??= []).Add(new(what, c, operation, value));
                    return;
                }
        Problem($"nothing from here upwards has an operation '{operation}' for ({arguments})");
    }

    /// <summary>
    /// Required members take a component of their kind on their own node. Then the empty ones are told, with what may have been meant for
    /// them.
    /// </summary>
    void Settle(Node node)
    {
        foreach (var c in node.Components)
            c.SettleAll(
                (slot, required) =>
                {
                    string member = $"{c.GetType().Name}.{slot}";
                    var below = free.Where(f => f.Name.Length > 4 && f.Name != slot && f.Node.IsBelow(node)).Select(f => f.Name);
                    if (NearName.Find(slot, below) is { } near)
                    {
                        line = free.Find(f => f.Name == near).Line;
                        Problem($"no member takes '{near}'; did you mean {member}?");
                    }
                    else if (required)
                    {
                        line = 1;
                        Problem($"{member} is required, but no node of that name and kind is below {node.Name}");
                    }
                }
            );
        foreach (var k in node.Children)
            Settle(k);
    }

    /// <summary>A node that a value names: one of this file, or else one that a part brought.</summary>
    internal Node? Named(string? name)
    {
        if (name is null)
            return null;
        foreach (var (n, node, _) in names)
            if (n == name)
                return node;
        return Below(Root, name);
    }

    static Node? Below(Node node, string name)
    {
        foreach (var k in node.Children)
            if (k.Name == name || Below(k, name) is not null)
                return k.Name == name ? k : Below(k, name);
        return null;
    }
}
