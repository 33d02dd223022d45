/*
 * Reads and writes the shader values of a unit and lays masks and second pictures over it. The
 * plain setters also write to the mirror image, if there is one. Values can be stored in named
 * groups and written back later. Masks are chosen by size from lists and fitted through a further
 * set of texture coordinates, which needs the size that Init has set.
 */
using Engine;

namespace Vorn.Battle;

// Colours, and the masks by which a unit dissolves.
partial class EntityMeshRenderer
{
    public enum DissovleTexType
    {
        Down,
        Emergence,
        TiroNoSelect,
        Fury,
    }

    static readonly Prop mosaicWidth = "_MosaicWidth",
        mosaicHeight = "_MosaicHeight",
        mosaicBlock = "_MosaicBlock";
    static readonly Prop dissovleTex = "_DissovleTex",
        subTex = "_SubTex";

    /// <summary>Masks for each occasion, small ones first.</summary>
    [MayBeEmpty]
    readonly LiveList<Texture> dissovleTexs = new(),
        dissovleTexsBoss = new(),
        dissovleTexsTiroNoSelect = new(),
        dissovleTexsFury = new();
    /// <summary>
    /// Group name first, then shader key. Whoever adds a value supplies it; nothing is read from
    /// the material here.
    /// </summary>
    readonly Dictionary<string, Dictionary<string, object>> tempShaderProperties = [];

    public void SetInt(Prop key, int value) => SetFloat(key, value);

    /// <summary>
    /// Whole numbers and keywords come through here too, so they also reach the mirror image.
    /// </summary>
    public void SetFloat(Prop key, float value)
    {
        material[key] = value;
        if (copied is { } copy)
            copy.material[key] = value;
    }

    public void SetColor(Prop key, Color value)
    {
        material.Set(key, value);
        copied?.material.Set(key, value);
    }

    public void EnableKeyword(Prop key) => SetFloat(key, 1);

    public void DisableKeyword(Prop key) => SetFloat(key, 0);

    /// <summary>As coarse as it was made.</summary>
    public void RestoreMosaic()
    {
        SetInt(mosaicWidth, MosaicWidth);
        SetInt(mosaicHeight, MosaicHeight);
        SetInt(mosaicBlock, MosaicBlock);
    }

    public float GetFloat(Prop key) => material[key];

    public Color GetColor(Prop key) => material.Color(key);

    /// <summary>Keeps a value until its group is given back.</summary>
    public void AddTempShaderProperty(string groupName, string key, object value)
    {
        // The group is made with its first value; a key that is added again replaces the earlier
        // value.
        if (!tempShaderProperties.TryGetValue(groupName, out var group))
            tempShaderProperties[groupName] = group = [];
        group[key] = value;
    }

    public bool SavedTempShaderProperty(string groupName) => tempShaderProperties.ContainsKey(groupName);

    public void ReturnTempShaderProperty(string groupName)
    {
        // The group is removed before it is applied, so a second call does nothing until values
        // are added again.
        if (!tempShaderProperties.Remove(groupName, out var group))
            return;
        // Colours and numbers need different setters. A stored int is turned into a float, and a
        // value of another type is passed over.
        foreach (var (key, value) in group)
            if (value is Color color)
                material.Set(key, color);
            else if (value is int or float)
                material[key] = Convert.ToSingle(value);
    }

    /// <summary>The first mask that is wide or high enough, laid over the middle.</summary>
    public void SetDisovleTex(int width, int height, LiveList<Texture> textures) =>
        LayMask(width, height, Pick(textures, t => t.Width >= width || t.Height >= height), false);

    /// <summary>The first that is high enough; what emerges does so from its feet.</summary>
    public void SetDisovleTex(int width, int height, DissovleTexType type)
    {
        // Down has no list of its own and takes the ordinary one.
        var textures = type switch
        {
            DissovleTexType.Emergence => dissovleTexsBoss,
            DissovleTexType.TiroNoSelect => dissovleTexsTiroNoSelect,
            DissovleTexType.Fury => dissovleTexsFury,
            _ => dissovleTexs,
        };
        LayMask(width, height, Pick(textures, t => t.Height >= height), type == DissovleTexType.Emergence);
    }

    public void SetDisovleType(DissovleTexType type) => SetDisovleTex(Width, Height, type);

    /// <summary>
    /// Takes the first that fits, so the lists must run from small to large; if none is large
    /// enough, the last one serves.
    /// </summary>
    static Texture? Pick(LiveList<Texture> textures, Predicate<Texture> fits) => textures.Find(fits) ?? textures[textures.Count - 1];

    void LayMask(int width, int height, Texture? mask, bool fromFeet)
    {
        // Height is zero until Init has run, and it is the divisor below.
        if (mask is null || Height == 0)
            return;
        MeshRendererLogic.CreateUv(mesh.Uv3, Width, Height, (float)mask.Height / Height, 0);
        material.Set(dissovleTex, mask);
        // Half of what the mask has to spare is skipped on each side. A width of 60 under a mask
        // of 100 starts at (1 - .6) * .5 = .2. From the feet, the vertical start stays at 0.
        material.SetPart(
            dissovleTex,
            new((1 - (float)width / mask.Width) * .5f, fromFeet ? 0 : (1 - (float)height / mask.Height) * .5f, 1, 1)
        );
    }

    /// <summary>A second picture over the first.</summary>
    public void SetMultiSprite(Texture? texture)
    {
        if (texture is null || Height == 0)
            return;
        // The second picture has its own coordinates, scaled by its height against the unit's: 120
        // over 60 gives 2.
        MeshRendererLogic.CreateUv(mesh.Uv2, Width, Height, (float)texture.Height / Height, 0);
        material.Set(subTex, texture);
    }
}
