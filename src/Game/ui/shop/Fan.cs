using Engine;
using Vorn.Data;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI;

/// <summary>A member beside something for sale: cheers if it could be his, and stands in the dark if he has nothing of it.</summary>
public sealed partial class Fan : Component
{
    const string Standing = "Default_00",
        Cheering = "Win_00";
    const float paleness = .5f;
    const int poseFrames = 16;

    partial Picture picture { get; set; }
    partial Sprite? standing { get; set; }
    partial Sprite? cheering { get; set; }

    public void Show(OwnedCharacterData member, bool isCheering, bool isPale)
    {
        string figure = CharacterAssetNameProvider.GetAssetName(member.characterStatusId, member.JobId);
        standing = AssetSet.Get<Sprite>(figure, Standing);
        cheering = isCheering ? AssetSet.Get<Sprite>(figure, Cheering) : null;
        picture.Color = Color.White.WithAlpha(isPale ? paleness : 1);
        Pose();
    }

    protected override void OnUpdate() => Pose();

    void Pose() => picture.Sprite = Clock.Frame / poseFrames % 2 == 0 ? cheering ?? standing : standing;
}
