/*
 * Puts tags into a written text where a name stands and reads it back with a chosen name.
 * NameTags.Add marks the places of the old name, NameWord.Values makes the forms of the new one,
 * and ReplaceKeyToValue sets them in. Told joins the last two steps for both tests.
 */
using ContentBuilder.Messages;
using Vorn.Data.Parameters;
using Vorn.Management;

namespace Vorn.Tests;

/// <summary>Texts are written with the names that everybody knows, and say those that the player chose.</summary>
public sealed class NameTagTests
{
    /// <summary>
    /// The words around a name follow it: d'Odile becomes de Bram, and 이 after 브램 becomes 가 after
    /// 일세. A name inside a longer word is left alone, as in Bramble or 이십일세.
    /// </summary>
    [Theory]
    [InlineData("en", "Tamsin", "Hans", "That is <C3>Tamsin<C0>'s flower.", "That is <C3>Hans<C0>'s flower.")]
    [InlineData("en", "Bram", "Otto", "BRAM! Mind the brambles, Bramble. Bram?", "OTTO! Mind the brambles, Bramble. Otto?")]
    [InlineData("de", "Tamsin", "Berta", "Tamsins Blume, sagt Tamsin.", "Bertas Blume, sagt Berta.")]
    [InlineData("de", "Tamsin", "Agnes", "<C3>Tamsins<C0> Blume", "<C3>Agnes’<C0> Blume")]
    [InlineData("fr", "Odile", "Bram", "l'oreille d'<C3>Odile<C0>", "l'oreille de <C3>Bram<C0>")]
    [InlineData("fr", "Bram", "Émile", "le chapeau de Bram", "le chapeau d'Émile")]
    [InlineData("ko", "브램", "일세", "<C3>브램<C0>이 남는다. 브램에게", "<C3>일세<C0>가 남는다. 일세에게")]
    [InlineData("ko", "일세", "탬신", "이십일세. 일세는 일세라면", "이십일세. 탬신은 탬신이라면")]
    [InlineData("ru", "Ильзе", "Марит", "ИЛЬЗЕ! Мисс Ильзе.", "МАРИТ! Мисс Марит.")]
    [InlineData("zhc", "伊尔莎", "玛丽特", "从伊尔\u200B莎身边", "从玛丽特身边")]
    public void A_new_name_stands_where_the_old_one_did(string language, string old, string name, string written, string told)
    {
        string text = NameTags.Add(written, "WHO", old, language);
        Assert.Equal(told, Told(text, language, name));
        // With the old name the text must come back as it was written, but for the zero-width
        // spaces, which are gone even from inside a name.
        Assert.Equal(written.Replace("\u200B", ""), Told(text, language, old));
    }

    /// <summary>
    /// These tags are written by hand, so the case forms are tested without Add.
    /// </summary>
    [Theory]
    [InlineData("Мария", "Марии", "Марию")]
    [InlineData("Ольга", "Ольги", "Ольгу")]
    [InlineData("Анна", "Анны", "Анну")]
    [InlineData("Любовь", "Любови", "Любовь")]
    [InlineData("Одиль", "Одиль", "Одиль")]
    [InlineData("Марит", "Марит", "Марит")]
    public void Russian_names_of_women_have_cases(string name, string whose, string whom) =>
        Assert.Equal($"ухо {whose}, видят {whom}", Told("ухо (WHO_GEN), видят (WHO_ACC)", "ru", name));

    static string Told(string text, string language, string name) =>
        MessageManager.ReplaceKeyToValue(
            text,
            NameWord.Values("WHO", name, Enum.Parse<Language>(language, ignoreCase: true)).ToDictionary()
        );
}
