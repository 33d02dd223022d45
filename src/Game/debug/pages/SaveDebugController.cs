/*
 * Saves into a chosen slot, goes on with a saved game or removes them all, each through
 * SaveSlotManager. The page itself keeps only the slot number.
 */
using Engine;
using Vorn.Management;

namespace Vorn.Debugs;

/// <summary>Saved games: on with any of them at once, or away with all.</summary>
public sealed class SaveDebugController : BaseDebugController
{
    int slot = 1;

    public override string GetViewName() => "セーブデータ調整";

    static SaveSlotManager Slots => SaveSlotManager.Instance;

    /// <summary>
    /// The buttons for going on are made from the slots with IsSuccess while the list is built, so
    /// a slot saved later gets its button with the next build.
    /// </summary>
    public override IEnumerable<DebugPartsBase> Parts() =>
        [
            new CommonNumber("Slot", () => slot, v => slot = v) { Least = 1, Most = SaveSlotManager.MaxSlotCount },
            new CommonButton("Save there", () => Slots.Save(slot).Forget()) { ClosesMenu = true, IsPossible = IsWalking },
            .. Slots
                .All.Where(static s => s.IsSuccess)
                .Select(static s => new CommonButton($"Go on with {s.Id}", () => Slots.GotoLoadSaveData(s).Forget())
                {
                    ClosesMenu = true,
                    IsPossible = IsWalking,
                    Value = () => $"{s.Time}",
                }),
            new CommonButton("Delete every saved game", OverrideSaveData) { Question = "Delete every saved game?" },
        ];

    static void OverrideSaveData()
    {
        // Takes slots without IsSuccess too, which have no button above.
        foreach (var saved in Slots.All)
            Slots.Remove(saved.Id);
    }
}
