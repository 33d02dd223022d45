using System.Fade;
using Serial;
using Vorn.Interpreter;
using Vorn.Systems;
using Vorn.UI;
using Vorn.UI.Colosseum;

namespace Vorn.Management;

/// <summary>Lets the player stake something for a fight in the ring. What was chosen lies in the variables that scripts read.</summary>
public sealed class ColosseumWindowClient
{
    /// <summary>Places of the story's variables.</summary>
    public const int kItem = 4,
        kMonsterParty = 5,
        kCharacter = 6,
        kHasWon = 3;

    static readonly Kept<ColosseumWindowClient> own = new(static () => new());
    public static ColosseumWindowClient Instance => own.Value;

    readonly ScreenHost<ColosseumScreen> screen = new(static () => UIResourceLoader.GroupName.Colosseum, "colosseum_base");

    /// <summary>The ring comes out of the dark, and goes back there.</summary>
    const float kFadeSeconds = 2;

    bool isDarkening,
        isDark;

    public bool IsOpen => isDarkening || screen.IsOpen;

    public static int Get(int place) => DataStorage.Instance.Get(DataStorage.Category.kScenarioVariable, place);

    public void Open()
    {
        Keep(0, 0, 0);
        isDarkening = isDark = true;
        FadeManager.Instance?.FadeOut(kFadeSeconds);
    }

    void Show()
    {
        isDarkening = false;
        if (PopupManager.Instance is not { } popups)
            return;
        screen.Open(popups.ScreenParent, shown =>
        {
            isDark = false;
            FadeManager.Instance?.FadeIn(0);
            shown.Selected = static (item, monsterParty, character) =>
            {
                Keep(item, monsterParty, character);
                FadeManager.Instance?.FadeOut(0);
                FadeManager.Instance?.FadeIn(kFadeSeconds);
            };
            shown.Open();
        });
    }

    static void Keep(int item, int monsterParty, int character)
    {
        DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, kItem, item);
        DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, kMonsterParty, monsterParty);
        DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, kCharacter, character);
    }

    /// <summary>After the fight the stake is gone, one way or the other; who has won has the prize. If the bags hold no more of that, he keeps the stake.</summary>
    public static void Settle(int stake, bool hasWon)
    {
        DataStorage.Instance.Set(DataStorage.Category.kScenarioVariable, kHasWon, hasWon ? 1 : 0);
        int prize = ProviderManager.Instance.ColosseumInfomationProvider.GetRewardItemId(stake);
        if (hasWon && !ShopUtility.IsThePossessionCount(UserDataManager.Instance.SearchOwnedItem(prize)))
            return;
        if (hasWon && prize != 0)
            new OwnedItemClient().AddOwnedItem(prize, 1);
        new OwnedItemClient().RemoveOwnedItem(stake, 1);
    }

    /// <summary>Once a frame.</summary>
    public void Update()
    {
        if (isDarkening && FadeManager.Instance?.IsStateFadeOut() != false)
            Show();
        if (screen.IsOpen)
            screen.Update();
        if (!isDark || IsOpen)
            return;
        isDark = false; // it can't be shown: the story goes on as if the player had gone away
        FadeManager.Instance?.FadeIn(kFadeSeconds);
    }
}
