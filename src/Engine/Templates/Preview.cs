namespace Engine;

/// <summary>Shows one template by itself. A saved change shows at once, so a designer can draw with the text beside the picture.</summary>
static class Preview
{
    const float WorldHeight = 180; // units of the world, which are pixels of its pictures

    internal static bool Open(string address)
    {
        if (Assets.Get<Template>(address) is not { } template)
            return false;
        var camera = new Node("camera").Add<Camera>();
        camera.Background = new(.16f, .18f, .22f);
        bool isScreen = template.Root.Box != null;
        if (!isScreen)
            camera.HalfHeight = WorldHeight / 2;
        var ground = isScreen && template.Root.Get<Canvas>() is null ? new Node("canvas").Add<Canvas>().Node : null;
        template.Copy(ground).Active = true;
        return true;
    }
}
