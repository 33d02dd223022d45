/*
 * Shows the party as a row of members and gives the chosen one another name. Choosing a member
 * prepares the name picker and enters it; when a name is confirmed there, the picker closes and
 * calls back into Give, which passes it to the client and rebuilds the list. Restore reaches Give
 * without the picker, taking the name from the member's row in the master table.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Audio;
using Vorn.Management;
using Vorn.Systems;
using static Vorn.Management.KeyHelpIconManager;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>The Name Desk: somebody in the party gets another name, or the one from the beginning.</summary>
    public abstract partial class NameScreen : MenuScreen
    {
        static readonly ListKeys row = new() { Columns = 5, Sides = Ends.Stop };
        static readonly KeyHelpIconData former = CreateIconData("MENU_NAME_CHANGE_INITIALIZATION", false, Key.Shortcut);

        readonly OwnedCharacterClient client = new();
        Choice<OwnedCharacterData, MemberCard> members = null!;

        partial Node memberList { get; set; }
        partial NamePicker names { get; set; }
        partial ItemTale descriptionController { get; set; }

        protected override IChoice?[] Lists() => [members = new(memberList, row) { Remembers = false, Chosen = Choose }];

        protected override void Refresh()
        {
            members.Show([.. UserDataManager.Instance.GetMemberIndexList().Select(i => UserDataManager.Instance.GetMemberData(i)!)]);
            descriptionController.Show(MenuText.Of("MENU_NEW_GAME_WHEN_ANNOTATION_DECIDE_NAME"));
        }

        void Choose(OwnedCharacterData member)
        {
            // The picker builds its list from what For stores, so this has to come before Enter.
            names.For(member, name => Give(member, name));
            Enter(names);
        }

        void Give(OwnedCharacterData member, string name)
        {
            client.UpdateName(member.Id, name);
            Refresh();
        }

        /// <summary>The key for it, or a button.</summary>
        public void Restore()
        {
            // Key and button both end here, so the check stands here too: with another screen on
            // top or no current member, neither sound nor change follows.
            if (!IsOnTop || members.Current is not { } member)
                return;
            MenuSound.Play(SystemSeDefine.ChoiceId);
            // Unlike a name from the picker, this one is given without a question.
            Give(member, ContentUtitlity.Text(MasterManager.GetData<CharacterStatus>(member.characterStatusId)?.MesIdName ?? ""));
        }

        protected override void UpdateKeys()
        {
            if (MenuKeys.Take(Key.Shortcut))
                Restore();
        }

        protected override void AddHelp(List<KeyHelpIconData> help) => help.Add(former);
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class ChangeNameController : NameScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class ChangeNameController : NameScreen;
}
