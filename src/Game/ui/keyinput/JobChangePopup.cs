using Engine;
using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Management;

namespace Vorn.UI.KeyInput;

/// <summary>Asks whether a member is to take a trade, and shows him in its coat.</summary>
public sealed partial class JobChangePopup : CommonPopup
{
    const string Proud = "Win_00";

    partial Picture characterImage { get; set; }

    public static CommonPopup? Ask(OwnedCharacterData member, Job job, Action yes, Action no)
    {
        var popup = Create<JobChangePopup>(["MENU_JOB_CHANGE"]);
        popup?.Title = MenuText.Named(job.MesIdName);
        popup?.characterImage.Sprite = AssetSet.Get<Sprite>(
            CharacterAssetNameProvider.GetAssetName(member.characterStatusId, job.Id),
            Proud
        );
        return Ask(popup, yes, no, beginsWithNo: true);
    }
}
