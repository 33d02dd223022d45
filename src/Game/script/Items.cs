/*
 * Handlers with which the main script adds and removes items and opens chests. Giving and taking
 * finish in one clock, while a chest holds the script until its event is over.
 */
using Vorn.Data.Master;
using Vorn.Defaine.Content;
using Vorn.Entity.Field;
using Vorn.Management;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>What the party gets and gives.</summary>
static class Items
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["GetItem"] = c =>
        {
            // A name goes into the notebook.
            if (MasterManager.GetData<Content>(c.Int(0)) is { TypeId: (int)ContentType.Keyword } name)
                new UserDataClient().AddKeyWord(name.Id);
            else
                new OwnedItemClient().AddOwnedItem(c.Int(0), c.Int(1));
            return Next;
        },
        ["UseItem"] = Remove,
        ["RemoveItem"] = Remove,
        ["TreasureBox"] = OpenBox,
    };

    static Result Remove(MainCore c)
    {
        new OwnedItemClient().RemoveOwnedItem(c.Int(0), c.Int(1));
        return Next;
    }

    /// <summary>
    /// The first clock starts the event, and later clocks only ask whether it still runs, so the
    /// chest isn't opened again.
    /// </summary>
    static Result OpenBox(MainCore c)
    {
        var events = Field.Events;
        if (!c.IsFirstClock)
            return events.IsRunningAction ? Blank : Next;
        // A missing entity fails this test as well, since null matches no type.
        if (Field.Entities.GetFieldEntity(c.Int(0)) is not FieldTresureBox box)
            throw new ErrorFactorBase($"Entity {c.Int(0)} is no chest");
        events.EventOpenTresureBox(box, true, c.Int(2) != 1);
        return Blank;
    }
}
