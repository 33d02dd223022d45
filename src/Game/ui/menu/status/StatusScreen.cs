using Vorn.Defaine;

namespace Vorn.UI
{
    /// <summary>Everything about one member: values, what he can do in a fight, and how far he has come.</summary>
    public abstract partial class StatusScreen : MemberScreen
    {
        partial EquipmentStatusController statusController { get; set; }
        partial StatusFacts facts { get; set; }

        protected override MenuCommandId CommandId => MenuCommandId.Status;

        protected override IChoice?[] Lists() => [];

        protected override void Refresh()
        {
            base.Refresh();
            statusController.Show(Member, null);
            facts.Show(Member);
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class StatusDetailsController : StatusScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class StatusDetailsController : StatusScreen;
}
