using Vorn.Management;
using Vorn.UI.KeyInput;

namespace Vorn.UI
{
    /// <summary>From the title on with a saved game.</summary>
    public abstract partial class TitleLogScreen : OpenLogScreen, ITitleSubScreen
    {
        partial TitleWindowController? parentController { get; set; }

        protected override string Question => MenuText.Of("MENU_LOAD_GAME_THIS_BY_START_IS");
        protected override bool IsRisky => false;
        protected override float FadeTime => .5f;

        public Action? OnKeyCancel { get; set; }

        /// <summary>Whoever has only damaged pages shall see that.</summary>
        public bool IsAvailable => Slots.IsSaveExist() || Pages.Any(p => Slots.IsDamaged(p.Id));

        public void Initialize(TitleWindowController controller)
        {
            parentController = controller;
            this.Begin();
        }

        public void SetActive(bool isActive) => this.Show(parentController, isActive);

        protected override async Task<bool> Begin(SaveSlotData page) => parentController is { } title && await title.GoOnWith(page);
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class LoadGameWindowController : TitleLogScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class LoadGameWindowController : TitleLogScreen;
}
