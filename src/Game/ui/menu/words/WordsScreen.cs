/*
 * Lists the learnt key words and shows the description of the one under the cursor. Lists creates
 * the choice, which Refresh then fills from the user's data, so Refresh needs Lists to have run.
 * Choosing an entry has no effect.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Management;

namespace Vorn.UI
{
    /// <summary>The names that the party has learnt, and what is known about them. They are only looked at.</summary>
    public abstract partial class WordsScreen : MenuScreen
    {
        static readonly ListKeys pairs = new() { Columns = 2, Sides = Ends.Stop };

        Choice<SelectFieldContentData, PickRow> words = null!;

        partial CustomScrollView wordList { get; set; }
        partial Label noWordText { get; set; }
        partial ItemTale descriptionController { get; set; }

        protected override IChoice?[] Lists()
        {
            // Chosen is an empty action because reading happens through Focused alone.
            words = new(wordList, pairs)
            {
                IsSilent = true,
                Focused = w => descriptionController.Show(MenuText.Named(w.DescriptionMessageId)),
                Chosen = static _ => { },
            };
            return [words];
        }

        /// <summary>
        /// No key help for choosing, as choosing does nothing here.
        /// </summary>
        protected override KeyHelpIconManager.KeyHelpIconData? ChooseHelp => null;

        protected override void Refresh()
        {
            // Goes by ascending id, not by the order of learning. Ids without a content row drop
            // out at OfType, so the count below is that of real entries.
            var known = UserDataManager.Instance.OwnedKeyWaordList.Order().Select(MasterManager.GetData<Content>).OfType<Content>();
            words.Show(SelectContentDataFactory.Genelate(known));
            noWordText.Node.Active = words.Entries.Count == 0;
            // With no entry to focus, nothing else would clear a description left from before.
            if (words.Entries.Count == 0)
                descriptionController.Show("");
        }
    }
}

// What differs between the two stands in their templates.
namespace Vorn.UI.KeyInput
{
    public sealed partial class WordsWindowController : WordsScreen;
}

namespace Vorn.UI.Touch
{
    public sealed partial class WordsWindowController : WordsScreen;
}
