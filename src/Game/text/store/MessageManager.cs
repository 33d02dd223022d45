using System.Text;
using System.Text.RegularExpressions;
using Engine;
using Vorn.Data.Master;
using Vorn.Data.Parameters;

namespace Vorn.Management;

/// <summary>Every text that players read, by key, in the present language. Names in parentheses inside a text stand for registered values.</summary>
public sealed partial class MessageManager : SingletonComponent<MessageManager>
{
    public const string GroupName = "message";

    /// <summary>Where a key stands in several files, the first file wins.</summary>
    static readonly string[] texts = ["system_{0}", "story_mes_{0}", "etc_text_{0}"];
    const string speakers = "story_cha_{0}";

    readonly OrderedMap<string, string> messageDictionary = new();
    readonly Dictionary<string, string> speakerDictionary = [],
        messageConclusionDictionary = [],
        replaceList = [];

    /// <summary>Texts with their values in them, as long as these stay: screens ask in each frame.</summary>
    readonly Dictionary<string, string> inserted = [];

    public Language currentLanguage { get; private set; } = Language.Ja;

    IEnumerable<string> Files => texts.Append(speakers).Select(Name);

    string Name(string format) => string.Format(format, currentLanguage.ToString().ToLowerInvariant());

    /// <summary>Forgets all texts and values; those of this language are loaded next.</summary>
    public void Initialize(Language language)
    {
        messageDictionary.Clear();
        speakerDictionary.Clear();
        replaceList.Clear();
        inserted.Clear();
        currentLanguage = language;
    }

    /// <summary>The present texts stay until those of this language are loaded; registered values stay, too.</summary>
    public void ChangeLanguage(Language language) => currentLanguage = language;

    /// <summary>Loads the files of the language, which take the place of all texts. The conclusions lead from the names that code uses to message keys.</summary>
    public async Task LoadAssetTask(Func<IEnumerable<(string KeyName, string MessageId)>> conclusions)
    {
        var resources = ResourceManager.Instance!;
        foreach (string file in Files)
            resources.RequestLoadAssetBundle<TextAsset>(GroupName, file);
        await Wait.Until(() =>
            Files.All(f => !resources.IsExist(GroupName, f) || resources.CheckLoadAssetCompleted(GroupName, f)) // it may change meanwhile
        );
        messageDictionary.Clear();
        speakerDictionary.Clear();

        foreach (string format in texts)
        foreach (var (key, text) in Read(Name(format)))
            if (!messageDictionary.TryAdd(key, text.Replace("\\n", "\n")))
                Warn($"arrayd d.Key : {key}");
        foreach (var (key, name) in Read(Name(speakers)))
            speakerDictionary[key] = name;
        messageConclusionDictionary.Clear();
        foreach (var (name, id) in conclusions())
            messageConclusionDictionary.TryAdd(name, id);

        SetValue("HALF_SPACE", " ");
        SetValue("FULL_SPACE", "  ");
        SetValue("HALF_COLON", ":");
        SetValue("FULL_COLON", " ：");
    }

    static Dictionary<string, string> Read(string file) => TsvParser.Parse(TextReader.ReadTextFile(GroupName, file));

    public string GetMessage(string? key, bool isReplace = true)
    {
        if (string.IsNullOrEmpty(key))
            return "";
        if (!messageDictionary.TryGetValue(key, out string? text))
            return NotFound(key);
        return isReplace ? ReplaceKeyToValue(text) : text;
    }

    public string GetMessageConclusionIdByKey([KeyOf("message_conclusion")] string name) =>
        messageConclusionDictionary.GetValueOrDefault(name, "");

    public string GetMessageByMessageConclusion([KeyOf("message_conclusion")] string name) => GetMessage(GetMessageConclusionIdByKey(name));

    /// <summary>Who says this message; the name on the plate. Many texts are said by nobody.</summary>
    public string GetSpeaker(string key) => speakerDictionary.TryGetValue(key, out string? name) ? ReplaceKeyToValue(name) : "";

    /// <summary>The key under which the speaker's name itself is a message; null when it has none.</summary>
    public string? GetSpeakerMessageId(string key)
    {
        if (!speakerDictionary.TryGetValue(key, out string? name))
            return NotFound(key);
        foreach (var (id, text) in messageDictionary)
            if (text == name && id.Contains("SPEAKER_"))
                return id;
        return null;
    }

    /// <summary>Adds a text unless the key is taken.</summary>
    public void AddMessage(string key, string text) => messageDictionary.TryAdd(key, text);

    /// <summary>From now on (NAME) reads as this text, without an icon that it may carry.</summary>
    public void SetValue(string name, string? text)
    {
        text ??= "";
        if (IconTag().Match(text) is { Success: true, Value: var icon })
            text = text.Replace(icon, "");
        if (replaceList.TryGetValue(name, out string? present) && present == text)
            return;
        replaceList[name] = text;
        inserted.Clear();
    }

    /// <summary>What texts call somebody from now on, with the words that change with a name.</summary>
    public void SetName(string tag, string name)
    {
        foreach (var (key, value) in NameWord.Values(tag, name, currentLanguage))
            SetValue(key, value);
    }

    public void RemoveValue(string name)
    {
        if (replaceList.ContainsKey(name))
            SetValue(name, "");
    }

    public string ReplaceKeyToValue(string text)
    {
        if (!text.Contains('('))
            return text;
        if (!inserted.TryGetValue(text, out string? whole))
            inserted[text] = whole = Insert(text, replaceList);
        return whole;
    }

    /// <summary>Names that are not registered stay as they are, and so do names inside inserted values.</summary>
    public static string ReplaceKeyToValue(string text, IReadOnlyDictionary<string, string> values) => Insert(text, values);

    static string Insert(string text, IReadOnlyDictionary<string, string> values) =>
        Placeholder().Replace(text, m => values.TryGetValue(m.Groups[1].Value, out string? value) ? value : m.Value);

    /// <summary>All keys with this part, in the order of the files; those without a text are left out.</summary>
    public IEnumerable<string> GetMessageIdList(string part) =>
        messageDictionary.Where(m => m.Value != "" && m.Key.Contains(part)).Select(m => m.Key);

    static string NotFound(string key)
    {
        Warn($"Message Not Found : {key}");
        return "";
    }

    static void Warn(string text) => LogManager.Instance.LogWarning(LogManager.Tag.Message, text);

    [GeneratedRegex(@"\((\w+)\)")]
    private static partial Regex Placeholder();

    [GeneratedRegex("<[^<>]*>")]
    private static partial Regex IconTag();
}
