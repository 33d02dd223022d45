/*
 * Turns a character's data into the name of a sprite group and of a picture within it, and shows
 * what AssetSet finds in characterImageView. With an OwnedCharacterData, conditions count: faces
 * go through FormOf and FaceOf, figures through PoseOf and FigureOf, and troubles is told of the
 * pose. With a CharacterStatus, only the id and job do. Both ways end in the private Show, while
 * Portrait only returns a sprite and leaves the component alone.
 */
using Engine;
using Vorn.Battle;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Condition;
using Vorn.Management;
using Vorn.Systems.Utility;

namespace Vorn.UI;

/// <summary>A member of the party in menus, as a face or standing, in whatever form somebody has been given.</summary>
public sealed partial class MenuCharacterController : Component
{
    const string Standing = "Default_00",
        Kneeling = "Dying_00",
        Fallen = "Down_00";
    static readonly ConditionType[] kneels = [ConditionType.Poison, ConditionType.Venom, ConditionType.Dying, ConditionType.Mineralization];
    /// <summary>
    /// The order is the rank: FormOf takes the first match, so somebody who is both Frog and Pig
    /// has the face of a Frog.
    /// </summary>
    static readonly ConditionType[] forms = [ConditionType.Kappa, ConditionType.Frog, ConditionType.Child, ConditionType.Pig];

    FigureTroubles? troubles;

    partial Picture characterImageView { get; set; }

    /// <summary>Nobody stands there for null.</summary>
    public void SetData(OwnedCharacterData? data, bool isFace)
    {
        string pose = data is null ? Standing : PoseOf(data);
        Show(
            data is null ? null
            : isFace ? FaceOf(data)
            : FigureOf(data, pose)
        );
        (troubles ??= new(characterImageView)).Show(isFace ? null : data, pose == Kneeling, pose == Fallen);
    }

    /// <summary>Somebody who has met nobody yet.</summary>
    public void SetData(CharacterStatus? person, bool isFace) =>
        Show(
            person is null ? null : AssetSet.Get<Sprite>(CharacterAssetNameProvider.GetAssetName(person.Id, person.JobId, isFace), Standing)
        );

    void Show(Sprite? sprite)
    {
        characterImageView.Sprite = sprite;
        characterImageView.TakeNativeSize();
        // Hides the node both for nobody and for a sprite that was not found.
        Node.Active = characterImageView.Sprite != null;
    }

    /// <summary>What has been made of somebody; Non for one who is himself.</summary>
    static ConditionType FormOf(OwnedCharacterData data) =>
        Array.Find(forms, form => data.Parameter.CurrentConditionList.Exists(c => c.ConditionType == (int)form));

    static Sprite? FaceOf(OwnedCharacterData data)
    {
        string group = CharacterAssetNameProvider.GetAssetName(data.characterStatusId, data.JobId, isFace: true);
        var form = FormOf(data);
        // Kappa alone changes the group; the other forms keep it and differ only in the picture's
        // name. Where the form has no such name, the picture is Default_00.
        if (form == ConditionType.Kappa)
            group = AssetUtility.GetCharacterGroupNameFromCondition(group, form, isFace: true);
        return AssetSet.Get<Sprite>(
            group,
            CharacterAssetNameProvider.GetConditionMotionName(form) is { Length: > 0 } name ? name : Standing
        );
    }

    /// <summary>The same in a frame, as lists show it.</summary>
    public static Sprite? Portrait(OwnedCharacterData data) =>
        AssetSet.Get<Sprite>(
            CharacterAssetNameProvider.GetAssetName(data.characterStatusId, data.JobId, isFace: true),
            CharacterAssetNameProvider.GetConditionMotionName(FormOf(data)) is { Length: > 0 } name ? "Framed_" + name : "Framed_00"
        );

    static string PoseOf(OwnedCharacterData data)
    {
        var conditions = data.Parameter.CurrentConditionList;
        // Being unable to fight is asked first and outranks the rest: with UnableFight and Poison
        // together the pose is Down_00, not Dying_00.
        return conditions.Exists(c => c.ConditionType == (int)ConditionType.UnableFight) ? Fallen
            : conditions.Exists(c => kneels.Contains((ConditionType)c.ConditionType)) ? Kneeling
            : Standing;
    }

    static Sprite? FigureOf(OwnedCharacterData data, string pose)
    {
        var conditions = data.Parameter.CurrentConditionList;
        string group = CharacterAssetNameProvider.GetAssetName(data.characterStatusId, data.JobId);
        // Here the order of ImageChangeConditions decides, not that of forms: the first one
        // present sets the group and ends the search.
        foreach (var form in ConditionDefine.ImageChangeConditions)
        {
            if (!conditions.Exists(c => c.ConditionType == (int)form))
                continue;
            group = AssetUtility.GetCharacterGroupNameFromCondition(
                BattleProviderManager.GetSerialBattleUtility().GetFormChangeGroupNameBase(data.characterStatusId, data.JobId, form),
                form,
                isFace: false
            );
            break;
        }
        // A group without the wanted pose falls back to its standing picture; without that one too
        // the result is null.
        return AssetSet.Get<Sprite>(group, pose) ?? AssetSet.Get<Sprite>(group, Standing);
    }
}
