using Engine;
using Misc;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Entity.Field;

namespace Vorn.Map;

/// <summary>Conditions that give people another body, and whose figures show it. What stands first in the settings shows first.</summary>
public sealed class ConditionAssetControl
{
    /// <summary>Companions look like this one then.</summary>
    const int DefaultCharacterId = 1;

    readonly OrderedMap<int, LiveMap<int, FieldNonPlayer>> conditionList = [];
    readonly Dictionary<(int Condition, int Character), int> characterIds = [];

    public void SetConditionData(LiveMap<int, FieldNonPlayer> residentCharaList)
    {
        foreach (var row in MiscAssetDescAccessor.Desc?.change_character_condition_list ?? [])
        {
            if (!Enum.IsDefined((ConditionType)row.condition_type))
                continue;
            if (!conditionList.TryGetValue(row.condition_type, out var looks))
                conditionList[row.condition_type] = looks = new();
            foreach (var look in row.character_id_condtion_asset)
            {
                if (residentCharaList[look.field_character_asset_cid] is not { } figure)
                    continue;
                looks[look.character_id] = figure;
                characterIds[(row.condition_type, look.character_id)] = look.field_character_asset_cid;
            }
        }
    }

    /// <summary>The other look of somebody; null while he has his own.</summary>
    public FieldEntityAssetStructure? SearchConditionCharacterAsset(OwnedCharacterData charaData) =>
        Deciding(charaData) is { } type ? conditionList[type][charaData.characterStatusId]?.AssetStructure : null;

    public FieldEntityAssetStructure? SearchConditionCharacterAsset(List<int> conditionTypeList)
    {
        foreach (var (type, looks) in conditionList)
            if (conditionTypeList.Contains(type))
                return looks[DefaultCharacterId]?.AssetStructure;
        return null;
    }

    /// <summary>Whose figure shows it; -1 for nobody's.</summary>
    public int SearchConditionCharacterId(OwnedCharacterData charaData) =>
        Deciding(charaData) is { } type ? characterIds.GetValueOrDefault((type, charaData.characterStatusId), -1) : -1;

    /// <summary>The first condition that he has, even if nothing shows it on him.</summary>
    int? Deciding(OwnedCharacterData charaData)
    {
        foreach (int type in conditionList.Keys)
            if (charaData.Parameter.CurrentConditionList.Exists(c => c.ConditionType == type))
                return type;
        return null;
    }
}
