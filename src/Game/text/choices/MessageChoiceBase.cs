using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Systems.Message;
using Vorn.UI.Message;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>What can be answered, and its number for whoever asked.</summary>
    public sealed record MessageAnswer(int Index, string Text);

    public sealed partial class MessageSelectContentController : TextRow<MessageAnswer>
    {
        protected override string TextOf(MessageAnswer entry) => entry.Text;
    }

    /// <summary>Answers under each other, of which the player chooses one.</summary>
    public abstract partial class MessageChoiceBase : Component
    {
        const float kMargin = 32;

        /// <summary>Who presses once more to read on has not read the answers yet.</summary>
        const float kDeafTime = .25f;
        float shownTime;

        Choice<MessageAnswer, MessageSelectContentController>? list;

        /// <summary>Keys of the texts that always stand there; empty when the caller brings them.</summary>
        public virtual string[] contentNames => [];

        /// <summary>What going back chooses; nothing when it is below 0.</summary>
        public int CancelContentIndex { get; set; } = -1;
        protected virtual bool HasKeys => true;

        /// <summary>Whether a tap of this frame counts.</summary>
        protected virtual bool HearsTaps => true;

        /// <summary>An answer was chosen, or the one that says no.</summary>
        public Action<int>? OnFixed { get; set; }
        public Action<int>? OnCancel { get; set; }

        public void Initialize()
        {
            list = new(Node)
            {
                Chosen = Choose,
                HearsMenuKey = true,
                IsSilent = true,
            };
            if (contentNames.Length > 0)
                SetContentValues(Array.ConvertAll(contentNames, MessageManager.Instance!.GetMessageByMessageConclusion));
        }

        /// <summary>Empty texts take no row.</summary>
        public void SetContentValues(string[] values) =>
            list?.Show([.. values.Select((text, i) => new MessageAnswer(i, MessageParser.ParseMacro(text))).Where(a => a.Text != "")]);

        public void SetParent(Node parent) => MessageWindowController.Stand(Node, parent);

        public void Show(int defaultIndex = 0)
        {
            list?.Turn = HasKeys ? ListTurn.Keys : ListTurn.Fingers;
            Node.Active = true;
            shownTime = 0;
            MenuKeys.LetSee();
            Layout.Now(Node);
            StayInSight();
            list?.Select(Math.Max(0, list.Entries.ToList().FindIndex(a => a.Index == defaultIndex)));
        }

        /// <summary>Many answers, or long ones, rather cover a part of the message than leave the screen.</summary>
        void StayInSight()
        {
            if (Node.Above<Canvas>()?.Node.Box is not { } screen)
                return;
            var box = Box.Of(Node);
            float below = screen.Area.Y + kMargin - screen.FromWindow(box.ToWindow(new(0, box.Area.Y))).Y;
            float beside = screen.FromWindow(box.ToWindow(new(box.Area.Right, 0))).X - (screen.Area.Right - kMargin);
            box.Offset += new Vector2(-Math.Max(0, beside), Math.Max(0, below));
        }

        public void Close() => Node.Active = false;

        public void UpdateController()
        {
            if (!Node.IsShown || !HearsTaps || (shownTime += Clock.Delta) < kDeafTime)
                return;
            list?.Update();
            if (HasKeys && CancelContentIndex >= 0 && MenuKeys.Take(Key.Cancel))
                OnFixed?.Invoke(CancelContentIndex);
        }

        void Choose(MessageAnswer answer) => (!HasKeys && answer.Index == CancelContentIndex ? OnCancel : OnFixed)?.Invoke(answer.Index);

        protected static readonly string[] YesOrNo = [UiMessageConstants.SPEECH_IN_OPTION_YES, UiMessageConstants.SPEECH_IN_OPTION_NO];
    }
}

namespace Vorn.UI.KeyInput
{
    /// <summary>Yes or no.</summary>
    public sealed partial class MessageSelectController : MessageChoiceBase
    {
        public MessageSelectController() => CancelContentIndex = 1;

        public override string[] contentNames => YesOrNo;
    }

    /// <summary>Answers that the script brings along.</summary>
    public sealed partial class MessageMultipleController : MessageChoiceBase;
}

namespace Vorn.UI.Touch
{
    /// <summary>Yes or no, by two taps: one to look, one to choose.</summary>
    public sealed partial class MessageSelectController : MessageChoiceBase
    {
        public MessageSelectController() => CancelContentIndex = 1;

        public override string[] contentNames => YesOrNo;
        protected override bool HasKeys => false;
        protected override bool HearsTaps => !Input.Down(Engine.Key.Escape); // who goes back answers nothing
    }

    public sealed partial class MessageMultipleController : MessageChoiceBase
    {
        protected override bool HasKeys => false;
    }
}
