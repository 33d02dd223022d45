/*
 * Opens a chest as one task that is stepped frame by frame. CreateTask keeps the chest and makes
 * the task from Open, which reads the treasure flag and then tells that the chest is empty, starts
 * the chest's script, or adds the content and sets the flag. GetMessage and EmptyMessage build the
 * messages, Tell puts them in a row, and Open waits until they are done. Texts are filled through
 * values in MessageManager, which are set before the message is requested.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Entity.Field;
using Vorn.Management;
using Vorn.Scene;
using Vorn.UI;
using Flags = Vorn.Map.EventProcedure.DataStorageType;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Map;

/// <summary>A chest is opened: the party gets what is in it, or learns that it is empty.</summary>
public sealed partial class EventActionTreasure(ISceneParentAccessor scene, IEventAccessor events, IMapAccessor map)
    : EventAction(EventActionDefine.OpenTresureBox, scene, events, map)
{
    partial FieldTresureBox? box { get; set; }
    PropertyTresureBox? Property => box?.Property as PropertyTresureBox;

    /// <summary>From within a script the control stays with the script, and the chest's own one does not run.</summary>
    public void CreateTask(FieldTresureBox tresureBoxEntity, bool after, bool message)
    {
        // Open is an iterator, so its body runs when the task is stepped and not in the call
        // below; by then box has to be there, since Property is read from it.
        box = tresureBoxEntity;
        Task = TaskManager.CreateTask(Open(after, message));
    }

    IEnumerator<Tick> Open(bool after, bool message)
    {
        if (Property is not { } property)
            yield break;
        bool isEmpty = EventProcedure.GetFlag(Flags.Treasure, property.FlagId);
        if (property.SoundId > 0 && !isEmpty)
            EventProcedure.PlaySound(property.SoundId);
        box?.Open();
        EventProcedure.TilesOf(property.LinkObjectId)?.PlayAnimation();

        if (isEmpty && message)
        {
            var told = EmptyMessage(after);
            while (!told.CheckCompleted())
                yield return Tick.Next;
        }
        else if (!isEmpty && !after && property.ScriptId > 0)
        {
            // This branch itself adds no item and sets no flag. The script gets a task of its own,
            // and this one ends without waiting for it.
            var script = eventHandle.CreateActionScript();
            script.RequestEventRunScript(property);
            sceneHandle.RequestTask(script.Task!);
        }
        else if (!isEmpty)
        {
            // Asked before the item is added, or the content would count twice: with a maximum of
            // 99, 95 owned and 3 found make 98 and fit, but afterwards 98 + 3 would be over.
            bool isCountOver = CheckItemCountOver(property);
            new OwnedItemClient().AddOwnedItem(property.ContentId, property.ContentNum);
            EventProcedure.SetFlag(Flags.Treasure, property.FlagId, 1); // before anything is said: whoever leaves now has opened it
            if (!message)
                yield break;
            // TellsTrades looks among the owned items, so this has to follow AddOwnedItem.
            var told = GetMessage(property, after, isCountOver);
            while (!told.CheckCompleted())
                yield return Tick.Next;
        }
    }

    static bool CheckItemCountOver(PropertyTresureBox property)
    {
        if (MasterManager.GetData<Content>(property.ContentId) is not { } content)
            return false;
        // Reaching the maximum exactly is not over. The gil is added up as long, because an int
        // sum beyond 2147483647 would wrap to a negative number and seem small.
        var (config, data) = (SystemConfig.Instance, UserDataManager.Instance);
        return (ContentType)content.TypeId == ContentType.Gil
            ? (long)data.OwendGil + property.ContentNum > config.GetGilMaxCount()
            : data.SearchOwnedItem(property.ContentId) is { } owned && owned.Count + property.ContentNum > config.GetItemMaxCount();
    }

    ITask GetMessage(PropertyTresureBox property, bool after, bool isCountOver)
    {
        var texts = MessageManager.Instance!;
        var content = MasterManager.GetData<Content>(property.ContentId);
        var type = (ContentType)(content?.TypeId ?? 0);
        if (type == ContentType.Gil)
            texts.SetValue("NUM", $"{property.ContentNum}");
        else if (property.ContentNum > 1)
            texts.SetValue("ITEM_N", $"{property.ContentNum} × {texts.GetMessage(content?.MesIdName)}");
        else
            texts.SetValue("ITEM_N", texts.GetMessage(content?.MesIdName));
        if (type == ContentType.Ability)
            texts.SetValue("MAGC_N", texts.GetMessage(content?.MesIdName));

        bool hasTrades = TellsTrades(property.ContentId);
        // The last message closes the window. With trades and too many items the three get false,
        // false, true; with neither, this one gets true.
        List<ITask> steps = [Say(property.MessageKey, !isCountOver && !hasTrades)];
        if (hasTrades)
            steps.Add(Say("TREASURE_BOX_WHO_CAN_WEAR", !isCountOver));
        if (isCountOver)
            steps.Add(Say(texts.GetMessageConclusionIdByKey(MapConstants.TreasureBoxCountOverMessage), true));
        return Tell(steps, after);
    }

    /// <summary>What nobody can wear as he is now would be forgotten in the bags.</summary>
    static bool TellsTrades(int content)
    {
        // Goes on with a weapon or armor that suits nobody; anything else needs no such message.
        if (
            UserDataManager.Instance.SearchOwnedItem(content) is not { } found
            || found.Weapon is null && found.Armor is null
            || ItemFilters.SuitsSomebody(found)
        )
            return false;
        var trades = ItemFilters.WhoCanWear(found);
        MessageManager.Instance!.SetValue("TRADES", string.Join(", ", trades.Select(static t => MenuText.Named(t.MesIdName))));
        return trades.Count > 0;
    }

    ITask EmptyMessage(bool after) =>
        Tell([Say(MessageManager.Instance!.GetMessageConclusionIdByKey(MapConstants.TreasureBoxEmptyMessage), true)], after);

    ITask Say(string message, bool isClose) =>
        TaskManager.CreateTask(eventHandle.EventTalkTask(message, box?.Node.WorldPlace ?? default, isClose));

    /// <summary>A script that runs keeps the control.</summary>
    ITask Tell(List<ITask> steps, bool after)
    {
        if (after)
            return EventProcedure.RequestInOrder(sceneHandle, [.. steps]);
        // This change happens at once, before the first message. The way back to Player is a step
        // at the end of the row, so it waits for the messages.
        sceneHandle.ChangeState(State.Message);
        return EventProcedure.RequestInOrder(
            sceneHandle,
            [
                .. steps,
                TaskManager.CreateTask(() =>
                {
                    sceneHandle.ChangeState(State.Player);
                    return true;
                }),
            ]
        );
    }
}
