namespace Vorn.Defaine.Audio;

/// <summary>The sounds of all screens.</summary>
public static class SystemSeDefine
{
    public const int ChoiceId = 2,
        BeepId = 4,
        CancelId = 902,
        CommandInputStartId = 14,
        ShopAccounting = 7,
        Word = 103,
        SaveComplete = 905;
}
