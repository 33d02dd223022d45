/*
 * Switches a chest between its closed and opened look, and takes its sign away once it is emptied.
 * Init and Open both go through ShowLook, which derives the looks from isOpen, while UpdateEntity
 * waits for the flag and changes the sign once. A property without collision makes it a hidden
 * item, which has neither look nor sign here.
 */
using Engine;
using Vorn.Interpreter;
using Vorn.Map;
using Vorn.Systems;
using IconType = Vorn.Entity.Field.FieldInteractiveIcon.InteractiveIconType;

namespace Vorn.Entity.Field;

/// <summary>A chest, or something that lies hidden on the floor. Which of them are empty is told by their flags.</summary>
public sealed partial class FieldTresureBox : FieldMapObjectDefault, IInteractiveEntity
{
    bool isOpen,
        isOffIcon;

    /// <summary>Its two looks, unless tiles of the map show it.</summary>
    partial Node? closed { get; set; }
    partial Node? opened { get; set; }
    PropertyTresureBox? TresureBoxProperty => Property as PropertyTresureBox;
    bool IsHiddenItem => TresureBoxProperty is { Collision: false };

    /// <summary>
    /// An opened chest still answers, but a hidden item only until it is taken.
    /// </summary>
    public override bool CanAction => !(IsHiddenItem && isOpen);

    void IInteractiveEntity.NearTarget(System.Numerics.Vector2 dirVec)
    {
        if (!IsHiddenItem)
            InteractiveIcon?.Show(dirVec);
    }

    void IInteractiveEntity.LeaveTaret()
    {
        if (!IsHiddenItem)
            InteractiveIcon?.Hide();
    }

    public override void Init()
    {
        base.Init();
        ShowLook();
    }

    public void Open()
    {
        isOpen = true;
        ShowLook();
        if (TresureBoxProperty is { PickUp: true })
            Hide(0);
    }

    void ShowLook()
    {
        // With a LinkObjectId other than 0, or without a chest property, both looks stay off.
        bool isSeen = !IsHiddenItem && TresureBoxProperty is { LinkObjectId: 0 };
        closed?.Active = isSeen && !isOpen;
        opened?.Active = isSeen && isOpen;
    }

    public override void UpdateEntity()
    {
        base.UpdateEntity();
        if (isOffIcon || !isOpen || IsHiddenItem || TresureBoxProperty is not { InteractiveIconType: (int)IconType.TreasureBox } property)
            return;
        // Being open is not enough: the sign stays until the flag is 1, and isOffIcon then ends
        // the polling.
        if (StoryFlag.Get(property.FlagId, DataStorage.Category.kTreasureFlag1) != 1)
            return;
        ChangeIconType((int)IconType.TreasureBoxOff);
        isOffIcon = true;
    }
}
