using Engine;

namespace Vorn.Entity;

/// <summary>The sprites of an atlas by name. They are copies of its own, which go with it.</summary>
public sealed class SpriteAnimSpriteModel
{
    readonly LiveMap<string, Sprite> cashSpriteList = new();

    public SpriteAnimSpriteModel(SpriteAtlas? spriteAtlas)
    {
        foreach (string name in spriteAtlas?.Names ?? [])
            cashSpriteList[name] = spriteAtlas!.Find(name);
    }

    public Sprite? GetSprite(string? name) => name is null ? null : cashSpriteList[name];

    public void Clear()
    {
        foreach (var (_, sprite) in cashSpriteList)
            sprite.Destroy();
        cashSpriteList.Clear();
    }
}

/// <summary>The sprites of a figure and its animations; all figures of one look share it.</summary>
public sealed class SpriteAnimStructure(SpriteAtlas? spriteAtlas, AnimAssetDatas? animAsset)
{
    public SpriteAnimSpriteModel SpriteModel { get; } = new(spriteAtlas);
    public AnimAssetDatas? AnimAsset { get; private set; } = animAsset;

    public void Clear()
    {
        SpriteModel.Clear();
        AnimAsset = null;
    }
}
