/*
 * Numbers the kinds of shops and maps the icons on maps to those numbers; icon 11, for example,
 * gives 6, which is Inn.
 */
namespace Serial.Qelt.UI.Common.Map;

/// <summary>The shops of this title.</summary>
public sealed class ShopSign : Template.UI.Map.ShopSign, IQeltProvider
{
    public enum ShopSignType
    {
        /// <summary>
        /// The members below count on from 1 up to Magic, which is 10, so one put in between would
        /// shift those after it.
        /// </summary>
        Weapon = 1,
        Armor,
        Item,
        WhiteMagic,
        BlackMagic,
        Inn,
        Accessory,
        Bar,
        Kelpar,
        Magic,
    }

    /// <summary>From the icons on maps.</summary>
    static readonly Dictionary<int, int> minimapIconTable = new()
    {
        [7] = (int)ShopSignType.Weapon,
        [8] = (int)ShopSignType.Armor,
        [6] = (int)ShopSignType.Item,
        [9] = (int)ShopSignType.WhiteMagic,
        [11] = (int)ShopSignType.Inn,
        [13] = (int)ShopSignType.Bar,
    };

    public override IReadOnlyDictionary<int, int> GetMinimapIconTable() => minimapIconTable;
}
