/*
 * Checks the line of text that describes what a weapon changes. The constructor sets up a node
 * with the resource and message managers, gives them a handful of texts and installs two providers
 * that treat the claymore and the knife specially. The theory then fills one weapon, creates an
 * owned item from it and reads its message.
 */
using Engine;
using Serial;
using Serial.Template.Management;
using Vorn.Data.Master;
using Vorn.Management;
using static Game.Tests.Data.Party;

namespace Game.Tests.Data;

public sealed partial class EquipmentTextTests : IDisposable
{
    readonly Party party = new();
    partial Node node { get; set; }
    /// <summary>
    /// Taken by the initializer, which runs before the constructor body replaces the table, so that
    /// Dispose can put the old one back.
    /// </summary>
    readonly AddressTable before = Assets.Table;

    static readonly Dictionary<string, string> texts = new()
    {
        ["EQUIPMENT_BY_PARAMETER_UP"] = "(STATUS_NAME)+(VALUE_NUM)",
        ["EQUIPMENT_BY_PARAMETER_DOWN"] = "(STATUS_NAME)-(VALUE_NUM)",
        ["EMPTY_SPACE"] = " ",
        ["MENU_EQUIPMENT_BOTH_HANDS"] = "two hands",
        ["MENU_PARAMETER_ATTACK"] = "attack",
        ["MENU_PARAMETER_STRENGTH"] = "strength",
        ["MENU_PARAMETER_DEFENSE"] = "defence",
        ["MENU_PARAMETER_MAGIC_POWER"] = "magic",
    };

    /// <summary>
    /// Makes the claymore the one weapon whose line ends with the text for both hands.
    /// </summary>
    sealed class TwoHands : EquipmentItemData
    {
        public override bool CanTwoHandEquip(int contentId) => contentId == Claymore;
    }

    /// <summary>
    /// Makes the knife show values of zero too, hence its "strength+0"; a sword without strength
    /// leaves the word out.
    /// </summary>
    sealed class AllOfTheKnife : ParameterProviderBase
    {
        public override bool IsDisplayAllZeroParameterWeaponContent(int contentId) => contentId == Knife;
    }

    public EquipmentTextTests()
    {
        Assets.Table = AddressTable.Read(Json.WriteMap(new Dictionary<string, string>())); // these texts alone
        node = new("texts");
        node.Add<ResourceManager>();
        var messages = node.Add<MessageManager>();
        var task = messages.LoadAssetTask(() => texts.Keys.Select(k => (k, k)));
        // The loading moves on with the steps of the loop. The limit of five keeps a task that
        // does not finish from hanging the tests.
        for (int i = 0; i < 5 && !task.IsCompleted; i++)
            Loop.Step();
        // The asset table is empty, so the texts themselves are handed over here.
        foreach (var (key, text) in texts)
            messages.AddMessage(key, text);
        ProviderManager.Instance.SetupProvider(new TwoHands());
        ProviderManager.Instance.SetupProvider(new AllOfTheKnife());
    }

    public void Dispose()
    {
        node.DestroyNow();
        Assets.Table = before;
        party.Dispose();
    }

    [Theory]
    [InlineData(Sword, "attack=12", "attack+12 ")]
    [InlineData(Sword, "attack=12 strength=-5 magic=3", "attack+12 strength-5 ")] // magic is not described
    [InlineData(Claymore, "attack=50", "attack+50  two hands ")]
    [InlineData(Knife, "attack=1", "attack+1 strength+0 ")]
    public void A_line_tells_what_a_weapon_changes(int weapon, string values, string text)
    {
        Tables.Fill<Weapon>($"id={weapon} {values}");
        // The third parameter has no description_display and so does not appear in the line.
        Tables.Fill<Parameter>(
            "id=1 parameter_type_id=10 description_display=1",
            "id=2 parameter_type_id=4 description_display=3",
            "id=3 parameter_type_id=14"
        );
        Assert.Equal(text, new OwnedItemClient().CreateOwnedItem(MasterManager.GetData<Content>(weapon)!, 1)!.ParameterMessage);
    }
}
