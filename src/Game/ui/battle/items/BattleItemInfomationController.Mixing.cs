/*
 * Decides where the cursor of the item list begins while things are being mixed, and what is told
 * about the thing under it. BeginUse asks FirstThatMixes for a row, and LookAt hands the thing to
 * TellMixture in place of its plain description. Both turn on Begun: until something is in the
 * mixture the partners are listed, afterwards the outcome of the pair. GoesWith asks for a mixture
 * of the pair's own, while MixtureOf falls back to oh_dear.
 */
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI.KeyInput;

// Nobody has to guess what two things make: the first one names its partners, the second one what comes of both.
partial class BattleItemInfomationController
{
    bool IsMixing => MasterManager.GetData<Ability>(selectedCommand?.AbilityId ?? 0)?.TypeId == (int)AbilityType.Formulation;

    /// <summary>What is in the mixture already.</summary>
    OwnedItemData? Begun => dataList.FirstOrDefault(static i => i.FormulationSelectedCount > 0);

    static bool GoesWith(OwnedItemData one, OwnedItemData other) => BattleExtraDesc.Current.MixtureOf(one, other) is not null;

    /// <summary>With what is in the mixture already, or with anything.</summary>
    int FirstThatMixes()
    {
        var begun = Begun;
        // With nothing begun, a thing counts if anything in the list, itself included, goes with
        // it. Where nothing fits the result is -1, and BeginUse keeps the row it had.
        return dataList.ToList().FindIndex(i => begun is null ? dataList.Any(other => GoesWith(i, other)) : GoesWith(begun, i));
    }

    /// <summary>Also what does not go together comes to something.</summary>
    public static Ability? MixtureOf(OwnedItemData one, OwnedItemData other) =>
        BattleExtraDesc.Current.MixtureOf(one, other) ?? MasterManager.GetData<Ability>(Rows.Ability.oh_dear);

    void TellMixture(OwnedItemData thing)
    {
        if (Begun is not { } begun)
            about.Tell(PartnersOf(thing));
        else if (MixtureOf(begun, thing) is { } made)
        {
            string effect = MenuText.Named(ContentUtitlity.GetContentOfTypeValue(ContentType.Ability, made.Id)?.MesIdDescription);
            // The fallback is told by its effect alone; another mixture also gets its name and
            // whom it reaches.
            if (made.Id == Rows.Ability.oh_dear)
                about.Tell(effect);
            else
                about.Tell(
                    $"{ContentUtitlity.GetAbilityName(made)}\n{effect}",
                    BattleDeedController.WhomText(
                        (AbilityRangeType)made.RengeId,
                        (AbilitySystemType)made.SystemId,
                        selectedBattlePlayerData
                    )
                );
        }
    }

    string PartnersOf(OwnedItemData thing)
    {
        var partners = dataList
            .Select(other => (other.Name, Made: BattleExtraDesc.Current.MixtureOf(thing, other)))
            .Where(static p => p.Made is not null)
            .Select(static p => $"+ {ContentUtitlity.WithoutIcon(p.Name)}: {ContentUtitlity.GetAbilityName(p.Made)}");
        return string.Join('\n', partners) is { Length: > 0 } told ? told : MenuText.Of("MENU_BATTLE_NO_PARTNER");
    }
}
