namespace Engine;

/// <summary>Several layers at once, a bit for each. Templates write their names: Mask=UI,Effect.</summary>
public readonly record struct LayerMask(int Bits)
{
    public static implicit operator LayerMask(int bits) => new(bits);

    public static implicit operator int(LayerMask mask) => mask.Bits;

    public bool Has(Layer layer) => (Bits >> (int)layer & 1) != 0;

    /// <summary>Names of layers, "all" or "none".</summary>
    public static bool TryParse(string text, out LayerMask mask)
    {
        mask = text == "all" ? -1 : 0;
        if (text is "all" or "none")
            return true;
        foreach (string name in text.Split(','))
        {
            if (!Enum.TryParse(name, out Layer layer))
                return false;
            mask |= 1 << (int)layer;
        }
        return true;
    }
}
