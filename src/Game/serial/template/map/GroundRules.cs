using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Map;

namespace Serial.Template.Map;

/// <summary>The kinds of ground, as tables number them.</summary>
static class Grounds
{
    const int count = 32;

    public static T[] Each<T>(Func<int, T> value) => [.. Enumerable.Range(1, count).Select(value)];
}

/// <summary>Who is met on which ground.</summary>
public partial class FootAttribute
{
    public readonly record struct EncountAreaData(int AttributeId, int MonsterSet);

    public virtual EncountAreaData[] CreateEncountAreaTable(EncountArea master) =>
        Grounds.Each(ground => new EncountAreaData(ground, master.FootMonsterSetAt(ground)));
}

/// <summary>How much steps hurt: on bad ground, and of those who are ill.</summary>
public class FootDamageEffect
{
    public virtual int GetTileDamageValue(OwnedCharacterData characterData, int damageValue, FloorDamageInfo? miscInfo) => damageValue;

    public virtual int GetPoisonDamageValue(OwnedCharacterData characterData, int damageValue) => damageValue;

    public int GetCoditionDamageValue(OwnedCharacterData characterData, int conditionType, int damageValue) =>
        conditionType == (int)ConditionType.Poison ? GetPoisonDamageValue(characterData, damageValue) : damageValue;

    /// <summary>Monsters may come at the same step.</summary>
    public virtual bool CheckEncountOnTileDamage() => false;

    /// <summary>Others who watch steps may show what they did, too.</summary>
    public virtual bool CheckCoexistenceOfTileDamage() => false;

    public virtual bool CheckCoexistenceOfConditionDamage() => false;
}

/// <summary>Which ways in one can be taken back to by magic.</summary>
public partial class TelepoCacheLogic
{
    /// <summary>The player goes from a map through a way with a place to come back to, or a script says that there is one.</summary>
    public virtual void StackCache(
        TelepoCache telepoCache,
        int curMapId,
        int curPointInId,
        int stackMapId,
        TelepoPointData telepoPointData
    ) => StackRoom(telepoCache, telepoPointData);

    public virtual void StackCache(ITelepoCacheAccessor telepoCache, int curMapId, int curPointInId, int stackMapId, int pointInId) =>
        StackRoom(telepoCache, stackMapId, pointInId);

    protected static void StackRoom(TelepoCache telepoCache, TelepoPointData telepoPointData) => telepoCache.Add(telepoPointData);

    protected static void StackRoom(ITelepoCacheAccessor telepoCache, int stackMapId, int pointId) => telepoCache.Add(stackMapId, pointId);
}
