using System.Globalization;
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.UI.Common.Library.LibraryInfoContent;

namespace Vorn.UI;

/// <summary>What the bestiary tells about a monster, as pairs of a title and what stands behind it.</summary>
public static class SightingFacts
{
    const string kind = "MONSTER_BOOK_SPECIES_CATEGORY_",
        element = "MONSTER_BOOK_ATTRIBUTE_CATEGORY_",
        trouble = "MONSTER_BOOK_CONDITION_TYPE_";

    static string Unknown => MenuText.Of("MONSTER_BOOK_UNKNOWN");

    public static List<(string Title, string Text)> Traits(Sighting sighting)
    {
        var monster = sighting.Monster;
        var rules = ProviderManager.Instance.LibraryProvider;
        var elements = GroupMasterUtility.GetResistanceAttributeDic(monster.ResistanceAttribute);
        var troubles = GroupMasterUtility
            .GetResistanceConditionDic(monster.ResistanceCondition)
            .Where(static c => c.Value == 1)
            .Select(static c => MasterManager.GetData<Condition>(c.Key)?.ConditionType ?? 0)
            .Where(type => type > 0 && !rules.IsHideCondtion(type))
            .Distinct();
        return
        [
            (MenuText.Of("MONSTER_BOOK_WEAK_POINT"), All(Elements(ResistanceAttributeType.Weak, ResistanceAttributeType.DoubleWeak))),
            (MenuText.Of("MONSTER_BOOK_STEAL_ITEM"), All(Things(DropType.Steal, Pockets(monster)))),
            (MenuText.Of("MONSTER_BOOK_DROP_ITEM"), All(Things(DropType.Drop, Left(monster)))),
            (
                MenuText.Of("MONSTER_BOOK_RESISTANCE"),
                All(
                    troubles
                        .Select(static t => MenuText.Named(trouble + t))
                        .Concat(Elements(ResistanceAttributeType.Half, ResistanceAttributeType.DoubleHalf))
                )
            ),
            (MenuText.Of("MONSTER_BOOK_INVALID"), All(Elements(ResistanceAttributeType.Invalid))),
            (MenuText.Of("MONSTER_BOOK_ABSORPTION"), All(Elements(ResistanceAttributeType.Absorption))),
            (
                MenuText.Of("MONSTER_BOOK_SPECIES"),
                All(GroupMasterUtility.GetSpeciesList(monster.Species).Select(static s => MenuText.Named(kind + s)))
            ),
            (
                MenuText.Of("MONSTER_BOOK_POP_LOCATION"),
                All(sighting.Places.Select(static p => MenuText.Named(MasterManager.GetData<Area>(p.AreaId)?.AreaName)))
            ),
        ];

        string All(IEnumerable<string> texts) =>
            !sighting.ShowsValues ? Unknown
            : string.Join(", ", texts.Where(static t => t != "").Select(IconTextUtility.GetRepraceIconText).Distinct())
                is { Length: > 0 } text
                ? text
            : MenuText.Of("MONSTER_BOOK_CATEGORY_NONE");

        IEnumerable<string> Elements(params ResistanceAttributeType[] kinds) =>
            elements.Where(e => kinds.Contains((ResistanceAttributeType)e.Value)).Select(static e => MenuText.Named(element + e.Key));

        IEnumerable<string> Things(DropType type, int[] contents) =>
            contents
                .Where(static c => c > 0)
                .Take(rules.SerialDropVolumeCallback(type))
                .Select(static c => MenuText.Named(MasterManager.GetData<Content>(c)?.MesIdName));
    }

    static int[] Pockets(Monster m) => [m.StealContentId1, m.StealContentId2, m.StealContentId3, m.StealContentId4];

    static int[] Left(Monster m) =>
        [
            m.DropContentId1,
            m.DropContentId2,
            m.DropContentId3,
            m.DropContentId4,
            m.DropContentId5,
            m.DropContentId6,
            m.DropContentId7,
            m.DropContentId8,
        ];

    public static List<(string Title, string Text)> Figures(Sighting sighting)
    {
        var monster = sighting.Monster;
        return
        [
            (MenuText.Of("MENU_PARAMETER_LV"), Value(monster.Lv)),
            (MenuText.Of("MONSTER_BOOK_KILLED_NUMBER"), sighting.Beaten.ToString(CultureInfo.InvariantCulture)),
            (MenuText.Of("MENU_PARAMETER_HP"), Value(monster.Hp)),
            (MenuText.Of("MENU_PARAMETER_MP"), Value(monster.Mp)),
            (MenuText.Of("MENU_PARAMETER_ATTACK"), Value(monster.Attack)),
            (MenuText.Of("MENU_PARAMETER_DEFENSE"), Value(monster.Defense)),
            (MenuText.Of("MENU_PARAMETER_MAGIC_POWER"), Value(monster.Magic)),
            (MenuText.Of("MENU_PARAMETER_ABILITY_DEFENSE"), Value(monster.AbilityDefense)),
            (MenuText.Of("MENU_PARAMETER_EVASION_RATE"), Value(monster.EvasionRate)),
            (MenuText.Of("MENU_TOP_GILL"), Value(monster.Gill)),
            (MenuText.Of("MENU_BATTLE_EARN_EXP"), Value(monster.Exp)),
        ];

        string Value(int value) => sighting.ShowsValues ? value.ToString(CultureInfo.InvariantCulture) : Unknown;
    }
}
