using Vorn.Data.Master;
using Vorn.Defaine;

namespace Vorn.Data;

/// <summary>In which asset groups the pictures of the playable characters lie.</summary>
public static class CharacterAssetNameProvider
{
    const int BattleSprite = 1,
        Face = 2;
    static readonly MasterIndex<CharacterAsset, (int Type, int Character, int Job)> groups = new(r =>
        (r.AssetType, r.CharacterStatusId, r.JobId)
    );

    /// <summary>Of the figure or the face of a character in a trade; empty when there is none.</summary>
    public static string GetAssetName(int characterStatusId, int jobId, bool isFace = false) =>
        groups.First((isFace ? Face : BattleSprite, characterStatusId, jobId))?.AssetName ?? "";

    /// <summary>The face of somebody whose condition has changed him; empty for all other conditions.</summary>
    public static string GetConditionMotionName(ConditionType conditionType) =>
        conditionType switch
        {
            ConditionType.Child => "Mini_00",
            ConditionType.Frog => "Toad_00",
            ConditionType.Pig => "Pig_00",
            _ => "",
        };
}
