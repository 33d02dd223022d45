/*
 * Gives the rows of the sound table names by their use, and as constants the ids are built into
 * the code that reads them.
 */
using Vorn.Data.Master;

namespace Vorn.Defaine.Audio;

/// <summary>The sounds of all screens.</summary>
public static class SystemSeDefine
{
    public const int ChoiceId = Rows.SeAsset.decide,
        BeepId = Rows.SeAsset.refuse,
        CancelId = Rows.SeAsset.cancel,
        CommandInputStartId = Rows.SeAsset.command,
        ShopAccounting = Rows.SeAsset.till,
        Word = Rows.SeAsset.key_word,
        SaveComplete = Rows.SeAsset.saved;
}
