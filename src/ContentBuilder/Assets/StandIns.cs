using System.Runtime.CompilerServices;
using ContentBuilder.Pictures;
using Engine;

namespace ContentBuilder.Assets;

/// <summary>What takes the place of an asset that nobody has made yet, so that the game can go on without it.</summary>
static class StandIns
{
    public const string Folder = "stand-ins/";

    static readonly byte[] clear = PngFile.Write(1, 1, new byte[4]);

    /// <summary>Gives the address of the file.</summary>
    public static string Write(Output output, WantedAsset asset)
    {
        string place = $"{Folder}{asset.Group}/{asset.Keys[0]}";
        if (asset.Ending == ".png")
            output.Write(place + asset.Ending, clear);
        else
            output.Write(
                place + asset.Ending,
                asset.Text
                    ?? asset.Ending switch
                    {
                        ".tree" or ".scene" => Component(asset),
                        ".shader" => "uniform sampler2D _MainTex = white;\nvec4 pixel() { return texture(_MainTex, uv) * tint; }\n",
                        ".material" => "shader=Sprites/Default\n",
                        ".json" => "{}",
                        _ => "",
                    }
            );
        return place + asset.Ending;
    }

    /// <summary>An empty node with the component that code looks for, if that is written already.</summary>
    static string Component(WantedAsset asset)
    {
        RuntimeHelpers.RunModuleConstructor(typeof(Vorn.Data.Master.MasterManager).Module.ModuleHandle);
        string name = asset.Component ?? asset.Keys[0][(asset.Keys[0].LastIndexOf('/') + 1)..];
        return ClassTable.Meant(name).Count > 0 ? $"+ {name}\n" : "";
    }
}
