using Misc;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Map;

namespace Serial.Qelt.Map;

/// <summary>Some floors hurt the strong more, and so does poison.</summary>
public sealed class FootDamageEffect : Template.Map.FootDamageEffect, IQeltProvider
{
    const int FixedFloorDamageRatio = 64,
        LowestFloorDamageValue = 51;

    public override int GetTileDamageValue(OwnedCharacterData characterData, int damageValue, FloorDamageInfo? miscInfo) =>
        miscInfo is { fixed_damage_ratio: true }
            ? characterData.Parameter.ConfirmedMaxHp() / FixedFloorDamageRatio + LowestFloorDamageValue
            : damageValue;

    /// <summary>The number is the part of all HP that a step costs.</summary>
    public override int GetPoisonDamageValue(OwnedCharacterData characterData, int damageValue)
    {
        int full = characterData.Parameter.ConfirmedMaxHp();
        return damageValue < 1 || damageValue > full ? 1 : full / damageValue;
    }

    public override bool CheckEncountOnTileDamage() => true;
}

/// <summary>Ways out of buildings and caves are remembered, those of the land are not.</summary>
public sealed class TelepoCacheLogic : Template.Map.TelepoCacheLogic, IQeltProvider
{
    static bool IsInside(int map) =>
        MasterManager.GetData<Vorn.Data.Master.Map>(map) is { } row && MasterManager.GetData<Area>(row.AreaId) is { MapType: not 0 };

    public override void StackCache(
        TelepoCache telepoCache,
        int curMapId,
        int curPointInId,
        int stackMapId,
        TelepoPointData telepoPointData
    )
    {
        if (IsInside(curMapId))
            StackRoom(telepoCache, telepoPointData);
    }

    public override void StackCache(ITelepoCacheAccessor telepoCache, int curMapId, int curPointInId, int stackMapId, int pointInId)
    {
        if (IsInside(curMapId))
            StackRoom(telepoCache, stackMapId, pointInId);
    }
}
