/*
 * Registers how picture, atlas, shader and material files become assets. Each reader has two
 * steps: the first turns the file into plain data, the second makes the asset from that. Materials
 * are put together word by word in ReadMaterial, which looks up their shaders and textures as it
 * goes.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>The kinds of files that pictures are made of.</summary>
static class PictureAssets
{
    /// <summary>
    /// The runtime calls this before other code of the assembly runs, so nothing has to call it.
    /// </summary>
    [ModuleInitializer]
    internal static void AddReaders()
    {
        Assets.AddReader<Sprite, PictureFile>(PictureFile.Read, (_, picture) => Sent(picture.ToSprite()), ".png");
        Assets.AddPart<Texture, Sprite>(sprite => sprite.Texture);
        Assets.AddReader<SpriteAtlas, SpriteAtlas.Decoded>(SpriteAtlas.Decode, SpriteAtlas.Finish, ".atlas");
        Assets.AddReader<Shader, string>(file => file.Text, (file, text) => new(file.Name, text, file.Address), ".shader");
        Assets.AddReader<Material, string>(file => file.Text, ReadMaterial, ".material");
    }

    /// <summary>Loading has time for this; the frame that draws it first may not have it.</summary>
    static Sprite Sent(Sprite sprite)
    {
        sprite.Texture.Send();
        return sprite;
    }

    /// <summary>
    /// Keeps the last slash: "ui/a.material" gives "ui/", and an address without a slash gives an
    /// empty text.
    /// </summary>
    static string Folder(AssetFile file) => file.Address[..(file.Address.LastIndexOf('/') + 1)];

    /// <summary>Words like shader=Vorn/Name queue=2450 _Alpha=.5 _MaskTex=group/key, on any number of lines.</summary>
    static Material ReadMaterial(AssetFile file, string text)
    {
        Material? material = null;
        foreach (var line in TemplateText.Read(text))
        foreach (string word in line.Words)
        {
            if (!TemplateText.IsSetting(word, out string member, out string value))
            {
                Log.Warn($"{file.Address}:{line.Number}: '{word}' is no name=value");
                continue;
            }
            if (member == "shader")
            {
                // This begins a new material, so values set by earlier words are dropped; shader=
                // belongs first.
                material = new(Shader.Named(value));
                continue;
            }
            material ??= new(Shader.Named("Sprites/Default"));
            if (member == "queue")
                member = "Queue";
            if (material.Kind(member) == ValueKind.Texture)
            {
                // A name that Locate does not find is tried as an address as it stands.
                string? address = TemplateLibrary.Shared.Locate(typeof(Texture), value, Folder(file));
                material.Set(member, Assets.Get<Texture>(address ?? value, file.Address));
            }
            else if (!((ISettings)material).Put(member, new() { Text = value }))
                Log.Warn($"{file.Address}:{line.Number}: {material.Shader.Name} has no {member} that can be '{value}'");
        }
        // A file without a single usable word still gives a material.
        return material ?? new(Shader.Named("Sprites/Default"));
    }
}
