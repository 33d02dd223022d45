using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;

namespace Vorn.UI
{
    /// <summary>What a member can do with his crafts outside fights: a kind, a craft of it, and whom it is for.</summary>
    public abstract partial class CraftsScreen : MemberScreen
    {
        static readonly ListKeys cells = new() { Columns = 3, PageLines = 7 };

        Choice<CraftKind, CraftKindRow> kinds = null!;
        Choice<Craft, CraftRow> crafts = null!;

        partial Node kindList { get; set; }
        partial CustomScrollView craftList { get; set; }

        /// <summary>There is nothing of the kind.</summary>
        partial Node noCraftText { get; set; }
        partial ItemTale descriptionController { get; set; }
        partial TargetScreen targets { get; set; }

        protected override MenuCommandId CommandId => MenuCommandId.Magic;

        protected override IChoice?[] Lists()
        {
            kinds = new(kindList)
            {
                Focused = LookAt,
                Chosen = _ => Next(),
                IsPossible = static k => k.IsKnown,
            };
            crafts = new(craftList, cells)
            {
                Focused = c => descriptionController.Show(MenuText.Named(c.Owned?.MesIdDescription)),
                Chosen = Use,
                IsPossible = static c => c.IsUsable,
            };
            return [kinds, crafts];
        }

        protected override void Refresh()
        {
            base.Refresh();
            kinds.Owner = Member.Id;
            kinds.Show(CraftKind.Of(Member));
            ShowCrafts(crafts.Index);
        }

        void LookAt(CraftKind kind)
        {
            descriptionController.Show(kind.Description);
            ShowCrafts(0);
        }

        void ShowCrafts(int index)
        {
            var entries = kinds.Current?.Crafts(Member) ?? [];
            crafts.Owner = kinds.Current is { } kind ? (Member.Id << 16) + kind.Command.AbilityGroupId : 0;
            crafts.Show(entries, index);
            noCraftText.Active = entries.Count == 0;
        }

        protected override void OnLeafed()
        {
            Previous();
            kinds.Begin();
        }

        void Use(Craft craft)
        {
            var owned = craft.Owned!;
            if (
                MasterManager.GetData<FunctionGroup>(owned.Ability.MenuFunctionGroupId) is
                { Function1Id: (int)FunctionType.ScriptExecution } group
            )
            {
                new OwnedCharacterClient().UseNontarget(Member.Id, owned.Ability.Id, isPaid =>
                {
                    if (isPaid)
                        MenuManager.Instance.RequestScript(group.Function1Value1);
                    else
                        MenuSound.Play(SystemSeDefine.BeepId);
                });
                return;
            }
            targets.For(new UsedCraft(Member.Id, owned));
            Enter(targets);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class AbilityWindowController : CraftsScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class AbilityWindowController : CraftsScreen;
}
