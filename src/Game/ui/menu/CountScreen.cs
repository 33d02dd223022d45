using System.Globalization;
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Systems;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>What a count changes, or comes to: then there is nothing before it.</summary>
public sealed record CountedSum(string Caption, int? Now, Func<int, int> Then);

/// <summary>How many of something. The thing's name may have the tag of a picture.</summary>
public sealed record CountQuestion(string Title, string Thing, int Most, Action<int> Chosen)
{
    public int First { get; init; } = 1;

    /// <summary>There is never more than one of it: nothing is counted.</summary>
    public bool IsOnly { get; init; }
    public IReadOnlyList<CountedSum> Sums { get; init; } = [];

    /// <summary>On the button that fingers have for it.</summary>
    public string Verb { get; init; } = MenuText.Of("MENU_KEY_HELP_DETERMINING");
}

/// <summary>How many? Below the number stands what it comes to, and what is left.</summary>
public sealed partial class CountScreen : MenuScreen
{
    static readonly KeyHelpIconData choose = CreateIconData("MENU_KEY_HELP_DETERMINING", false, Key.Action);

    readonly LiveList<EquipmentStatusContentController> sums = new();
    readonly RepeatMoves keys;
    readonly Action fewer,
        further;
    CountQuestion asked = null!;

    partial Label titleText { get; set; }
    partial IconTextView itemName { get; set; }
    partial Label countText { get; set; }
    partial Label? verbText { get; set; }

    /// <summary>For the mouse, which may not find the sign of the key.</summary>
    partial Node? chooseButton { get; set; }
    partial StepButton less { get; set; }
    partial StepButton more { get; set; }

    /// <summary>What is chosen now.</summary>
    public int Count { get; private set; }

    public CountScreen()
    {
        (fewer, further) = (() => Change(-1), () => Change(1));
        keys = new(
            ShopUtility.ShopTradeAcceleration,
            ShopUtility.ShopTradeWaitLowerLimit,
            (Key.Left, fewer),
            (Key.Right, further),
            (Key.Up, null),
            (Key.Down, null)
        );
    }

    /// <summary>To be said before it is opened.</summary>
    public void For(CountQuestion question) => asked = question;

    protected override IChoice?[] Lists() => [];

    protected override void Refresh()
    {
        titleText.Text = asked.Title;
        itemName.SetIconText(asked.Thing);
        countText.Node.Active = !asked.IsOnly;
        verbText?.Text = asked.Verb;
        Count = Math.Clamp(asked.First, 1, asked.Most);
        ShowCount();
    }

    void Change(int step)
    {
        Count = Math.Clamp(Count + step, 1, asked.Most);
        MenuSound.Play(SystemSeDefine.ChoiceId);
        ShowCount();
    }

    void ShowCount()
    {
        countText.Text = Count.ToString(CultureInfo.InvariantCulture);
        less.Node.Active = Count > 1;
        more.Node.Active = Count < asked.Most;
        for (int i = 0; i < sums.Count; i++)
        {
            sums[i]?.Node.Active = i < asked.Sums.Count;
            if (i < asked.Sums.Count)
                sums[i]?.Show(asked.Sums[i].Caption, asked.Sums[i].Now, asked.Sums[i].Then(Count));
        }
    }

    /// <summary>The key for it, its sign, or a button.</summary>
    public void Choose()
    {
        if (!IsOpen)
            return;
        MenuSound.Play(SystemSeDefine.ChoiceId);
        Close();
        asked.Chosen(Count);
    }

    protected override void UpdateKeys()
    {
        if (Input.ShowsCursor)
            chooseButton?.Active = true;
        keys.Update();
        less.Update(fewer, ShopUtility.ShopTradeAcceleration, ShopUtility.ShopTradeWaitLowerLimit);
        more.Update(further, ShopUtility.ShopTradeAcceleration, ShopUtility.ShopTradeWaitLowerLimit);
        if (MenuKeys.Take(Key.Action))
            Choose();
    }

    protected override void AddHelp(List<KeyHelpIconData> help) => help.Add(choose);
}
