/*
 * Runs the windows in which the player answers a question of a script. A manager makes its window
 * once in Initialize and then reuses it: Play hands place, texts and first row to Open,
 * UpdateController steps the machine that shows and updates the window, and an answer reaches
 * Choose through the window's callbacks. Callers poll IsOpen and then read the selection from
 * DataStorage. Initialize has to come before Play, or Open finds no window and answers at once.
 */
using Engine;
using Vorn.Defaine.Audio;
using Vorn.Interpreter;
using Vorn.Management;
using Vorn.Systems;
using Vorn.UI;

namespace Vorn.Message
{
    /// <summary>Keeps a window for answers and gives what the player chose to the scripts.</summary>
    public abstract partial class ChoiceWindowManagerBase<T> : SingletonComponent<T>
        where T : ChoiceWindowManagerBase<T>
    {
        public enum State
        {
            None,
            Select,
            EndWait,
        }

        readonly SteppedMachine<State> stateMachine = new();
        int defaultIndex;
        /// <summary>
        /// Rises in Open at once but falls only when the machine runs EndWait, so a caller that
        /// polls right after Play does not take the question for answered.
        /// </summary>
        bool isOpen;

        partial Node defaultParent { get; set; }
        partial MessageChoiceBase? controller { get; set; }

        private protected abstract string TemplateName { get; }

        public void Initialize()
        {
            controller = UIResourceLoader.Create<MessageChoiceBase>(UIResourceLoader.GroupName.TypeCommon, TemplateName, defaultParent);
            controller?.Initialize();
            controller?.Close();
            controller?.OnFixed = index => Choose(index, SystemSeDefine.ChoiceId);
            controller?.OnCancel = index => Choose(index, SystemSeDefine.CancelId);
            stateMachine.Add(State.None);
            stateMachine.Add(State.Select, () => controller?.Show(defaultIndex), () => controller?.UpdateController());
            stateMachine.Add(State.EndWait, () =>
            {
                isOpen = false;
                controller?.Close();
            });
            stateMachine.Go(State.None);
        }

        /// <summary>Until an answer is chosen.</summary>
        public bool IsOpen() => isOpen;

        public void UpdateController() => stateMachine.Step();

        /// <summary>Nobody wants to know any more.</summary>
        public void Close()
        {
            // Stores no answer: the message selection keeps its last value. A window that is not
            // open is left alone, so a caller need not know which kind is up.
            if (isOpen)
                stateMachine.Next = State.EndWait;
        }

        /// <summary>Without a place to stand the question counts as answered with the row at which it would have begun.</summary>
        private protected void Open(Node? place, string[]? values, int defaultIndex, int? back = null)
        {
            // isOpen is not raised on this way, so a script that waits for the window to close
            // goes on with this answer.
            if (place is null || controller is not { } window)
            {
                LogManager.Instance.LogError(LogManager.Tag.Message, $"{TemplateName} has no place: {defaultIndex} is chosen");
                DataStorage.Instance.SetMessageSelection(defaultIndex);
                return;
            }
            window.SetParent(place);
            if (values != null)
                window.SetContentValues(values);
            // Null keeps the index that the window already has. A number replaces it, -1 too, so
            // the way back of an earlier question does not stay.
            window.CancelContentIndex = back ?? window.CancelContentIndex;
            this.defaultIndex = defaultIndex;
            isOpen = true;
            stateMachine.Next = State.Select;
        }

        void Choose(int index, int sound)
        {
            // The number is stored before EndWait lets isOpen fall, so whoever sees the window
            // closed finds the answer in place.
            DataStorage.Instance.SetMessageSelection(index);
            MenuSound.Play(sound);
            stateMachine.Next = State.EndWait;
        }
    }

    /// <summary>Asks yes or no.</summary>
    public sealed partial class MessageSelectWindowManager : ChoiceWindowManagerBase<MessageSelectWindowManager>
    {
        private protected override string TemplateName => "message_selected_window";

        public void Play(int defaultIndex) => Open(MessageWindowManager.Instance?.SelectedParent, null, defaultIndex);
    }

    /// <summary>Lets the player choose between texts.</summary>
    public sealed partial class MessageMultipleWindowManager : ChoiceWindowManagerBase<MessageMultipleWindowManager>
    {
        private protected override string TemplateName => "message_multiple_window";

        public void Play(string[] values) => Open(MessageWindowManager.Instance?.MultipleParent, values, 0);
    }
}

namespace Vorn.Management
{
    /// <summary>Lets the player choose between the texts of a script, also where nobody talks.</summary>
    public sealed partial class MessageChoiceWindowManager : Message.ChoiceWindowManagerBase<MessageChoiceWindowManager>
    {
        private protected override string TemplateName => "message_choices_window";

        /// <summary>Beside the middle of the screen, where the party stands.</summary>
        partial Node underCenter { get; set; }

        /// <summary>
        /// The place in the talk window is taken only while it is shown. The first row is held
        /// within the texts: with three of them 5 becomes 2 and -1 becomes 0.
        /// </summary>
        public void Play(string[] values, int back = -1, int first = 0) =>
            Open(
                Vorn.Message.MessageWindowManager.Instance is { } talk && talk.MultipleParent is { IsShown: true } place
                    ? place
                    : underCenter,
                values,
                Math.Clamp(first, 0, values.Length - 1),
                back
            );
    }
}
