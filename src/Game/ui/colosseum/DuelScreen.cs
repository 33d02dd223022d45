/*
 * Lets the player pick a party member to fight for the stake given to Offer, which has to come
 * before Refresh, since that does nothing without one. Refresh turns the stake into a monster
 * party and a prize, shows both and lists the members. Picking one closes the screen and hands the
 * item, the party and the fighter's Id to Selected. Picking and leaving both go through Darken.
 */
using System.Fade;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI.Colosseum;

/// <summary>Who comes for the stake, what there is to win, and who of the party steps into the ring.</summary>
public sealed partial class DuelScreen : MenuScreen
{
    const float kFadeSeconds = 1;
    static readonly ListKeys sideBySide = new() { Columns = 4 };

    Choice<OwnedCharacterData, MemberCard> fighters = null!;
    OwnedItemData? stake;
    /// <summary>
    /// Set by Refresh and kept until a fighter is chosen, when Selected needs it.
    /// </summary>
    int party;

    partial Node fighterList { get; set; }
    partial IconTextView stakeText { get; set; }
    partial IconTextView prizeText { get; set; }
    partial Picture monsterImage { get; set; }
    partial Label monsterText { get; set; }
    partial MenuCharacterController characterImage { get; set; }

    public Action<int, int, int>? Selected { get; set; }

    /// <summary>To be said before it is opened.</summary>
    public void Offer(OwnedItemData stake) => this.stake = stake;

    protected override IChoice?[] Lists() =>
        [
            fighters = new(fighterList, sideBySide)
            {
                Remembers = false,
                Focused = f => characterImage.SetData(f, isFace: false),
                Chosen = f =>
                    Darken(() =>
                    {
                        Close();
                        // The stake can't be null here: Refresh fills the list only after checking
                        // it, and without rows there is nobody to choose.
                        Selected?.Invoke(stake!.ContentId, party, f.Id);
                    }),
                IsPossible = static f => f.Parameter.CurrentHP > 0,
            },
        ];

    protected override void OnOpen()
    {
        // Dark at once, then brighter over kFadeSeconds.
        FadeManager.Instance?.FadeOut(0);
        FadeManager.Instance?.FadeIn(kFadeSeconds);
    }

    protected override void Leave() => Darken(base.Leave);

    /// <summary>Nobody chooses anything more in the dark.</summary>
    void Darken(Action finished)
    {
        // Without a fader the step still has to happen, so it runs at once.
        if (FadeManager.Instance is not { } fade)
        {
            finished();
            return;
        }
        IsBusy = true;
        fade.FadeOut(kFadeSeconds);
        fade.FadeOutFinishedCallback = () =>
        {
            // Freed before finished runs, which may close this screen.
            IsBusy = false;
            fade.FadeIn(0);
            finished();
        };
    }

    protected override void Refresh()
    {
        if (stake is null)
            return;
        var title = ProviderManager.Instance.ColosseumInfomationProvider;
        party = title.GetMonsterId(stake.ContentId);
        stakeText.SetIconText(stake.Name);
        prizeText.SetIconText(ContentUtitlity.NameWithIcon(MasterManager.GetData<Content>(title.GetRewardItemId(stake.ContentId))));
        ShowChallenger();
        var data = UserDataManager.Instance;
        // OfType drops empty places. Members with 0 HP stay listed, but IsPossible refuses them.
        // The cursor starts at 0.
        fighters.Show([.. data.GetMemberIndexList().Select(data.GetMemberData).OfType<OwnedCharacterData>()], 0);
    }

    /// <summary>Nobody comes for what the title does not know.</summary>
    void ShowChallenger()
    {
        // Only the party's first monster is shown; a missing row leaves no picture.
        var monster = MasterManager.GetData<MonsterParty>(party) is { } row ? MasterManager.GetData<Monster>(row.Monster1) : null;
        var look = monster is null ? null : MasterManager.GetData<MonsterAsset>(monster.MonsterAssetId);
        monsterText.Text = MenuText.Named(monster?.MesIdName);
        monsterImage.Sprite = look is null ? null : AssetSet.Get<Sprite>(look.GroupName, look.PictureName);
        monsterImage.Node.Active = monsterImage.Sprite is not null;
        monsterImage.TakeNativeSize();
    }
}
