using System.Runtime.InteropServices;
using SDL;
namespace Engine;

/// <summary>What the player's system tells about itself.</summary>
public static unsafe class Device
{
    /// <summary>Preferred languages, the first one first, as "en" or "pt-BR".</summary>
    public static IReadOnlyList<string> Languages
    {
        get
        {
            int count;
            SDL_Locale** locales = SDL3.SDL_GetPreferredLocales(&count);
            if (locales is null) return [];
            var tags = new string[count];
            for (int i = 0; i < count; i++)
                tags[i] = Marshal.PtrToStringUTF8((nint)locales[i]->language) + (locales[i]->country is null ? "" : "-" + Marshal.PtrToStringUTF8((nint)locales[i]->country));
            SDL3.SDL_free((nint)locales);
            return tags;
        }
    }
}
