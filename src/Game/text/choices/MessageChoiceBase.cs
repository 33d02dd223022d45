using System.Input;
using System.Numerics;
using Engine;
using Vorn.Management;
using Vorn.Systems.Message;
using Vorn.UI.Message;
using Key = System.Input.Key;

namespace Vorn.UI
{
    /// <summary>An answer: its text, and where the cursor stands beside it.</summary>
    public sealed partial class MessageSelectContentController : Component
    {
        partial Label text { get; set; }
        public partial Node cursorParent { get; set; }
        public partial GUIClickController clickController { get; set; }

        public string Text
        {
            get => text.Text;
            set => text.Text = MessageParser.ParseMacro(value);
        }

        public void SetFocus(bool isFocus) => text.Color = isFocus ? TextColors.Yellow : TextColors.White;
    }

    /// <summary>Answers under each other, of which the player chooses one: with the keys, or with a click on the one at the cursor.</summary>
    public abstract partial class MessageChoiceBase : Component
    {
        const float kMargin = 32;

        readonly RepeatKeys keys;
        readonly LiveList<MessageSelectContentController> contentList = new();

        partial Cursor? selectCursor { get; set; }

        protected MessageChoiceBase() => keys = new(Key.Up, Key.Down, Move);

        /// <summary>Keys of the texts that always stand there; empty when the caller brings them.</summary>
        public virtual string[] contentNames => [];

        /// <summary>What going back chooses; nothing when it is below 0.</summary>
        public int CancelContentIndex { get; set; } = -1;
        protected virtual bool HasKeys => true;

        /// <summary>Whether a tap of this frame counts.</summary>
        protected virtual bool HearsTaps => true;

        /// <summary>The cursor came to an answer, one was chosen, or the one that says no.</summary>
        public Action<int>? OnSelected { get; set; }
        public Action<int>? OnFixed { get; set; }
        public Action<int>? OnCancel { get; set; }

        public void Initialize()
        {
            for (int i = 0; i < contentList.Count; i++)
            {
                int index = i;
                contentList[i]?.clickController.OnActionClick = () => Click(index);
            }
            selectCursor = Cursor.Genelate(contentList[0]?.cursorParent);
            if (contentNames.Length > 0)
                SetContentValues(Array.ConvertAll(contentNames, MessageManager.Instance!.GetMessageByMessageConclusion));
        }

        /// <summary>Empty texts take no row.</summary>
        public void SetContentValues(string[] values)
        {
            if (values.Length > contentList.Count)
            {
                LogManager.Instance.LogError(LogManager.Tag.Message, $"invalited count : valus max count : {contentList.Count}");
                return;
            }
            for (int i = 0; i < contentList.Count; i++)
            {
                if (contentList[i] is not { } row)
                    continue;
                row.Text = i < values.Length ? values[i] : "";
                row.Node.Active = row.Text != "";
            }
        }

        public void SetParent(Node parent) => MessageWindowController.Stand(Node, parent);

        public void Show(int defaultIndex = 0)
        {
            Node.Active = true;
            Layout.Now(Node);
            StayInSight();
            SetForcusIndex(defaultIndex);
        }

        /// <summary>Many answers below a message in the middle of the screen rather cover a part of it.</summary>
        void StayInSight()
        {
            if (Node.Above<Canvas>()?.Node.Box is not { } screen)
                return;
            var box = Box.Of(Node);
            float below = screen.Area.Y + kMargin - screen.FromWindow(box.ToWindow(new(0, box.Area.Y))).Y;
            if (below > 0)
                box.Offset += new Vector2(0, below);
        }

        public void Close() => Node.Active = false;

        public void SetForcusIndex(int targetIndex)
        {
            selectCursor?.Index = targetIndex;
            for (int i = 0; i < contentList.Count; i++)
                contentList[i]?.SetFocus(i == targetIndex);
            if (contentList[targetIndex] is { } row)
                selectCursor?.Node.MoveTo(row.cursorParent, Keep.Nothing);
        }

        public void UpdateController()
        {
            if (!HasKeys || !Node.IsShown || selectCursor is not { } cursor)
                return;
            keys.Update();
            if (MenuKeys.Chosen())
                OnFixed?.Invoke(cursor.Index);
            else if (CancelContentIndex >= 0 && MenuKeys.Down(Key.Cancel))
                OnFixed?.Invoke(CancelContentIndex);
        }

        /// <summary>Around the ends only with a press of its own: who holds a key wants to come to the end.</summary>
        void Move(int step)
        {
            int count = contentList.Count,
                from = selectCursor?.Index ?? 0,
                to = from;
            do
            {
                to += step;
                if ((to < 0 || to >= count) && !keys.IsFresh)
                    return;
                to = (to + count) % count;
            } while (to != from && contentList[to] is not { Node.Active: true });
            Select(to);
        }

        void Select(int index)
        {
            SetForcusIndex(index);
            OnSelected?.Invoke(index);
        }

        void Click(int index)
        {
            if (!HearsTaps)
                return;
            if (selectCursor?.Index != index)
                Select(index);
            else if (!HasKeys && index == CancelContentIndex)
                OnCancel?.Invoke(index);
            else
                OnFixed?.Invoke(index);
        }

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
