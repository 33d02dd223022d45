using Vorn.Management;

namespace Vorn.UI;

/// <summary>The sounds of menus.</summary>
public static class MenuSound
{
    public static void Play(int id) => AudioManager.Bind(audio => audio.PlaySe(id));
}
