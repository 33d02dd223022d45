/*
 * Draws one step of a command sequence with one of three pictures: a turned straight arrow, a
 * mirrored diagonal arrow or a key icon. SetCommandImage picks the picture from the command's
 * number, sets it up and hides the other two. Colour and IsEnable are separate state that it
 * leaves as they were.
 */
using System.Input;
using System.Numerics;
using Engine;
using Vorn.Defaine;
using Key = System.Input.Key;

namespace Vorn.UI;

/// <summary>One step of a sequence of directions and keys, as a picture.</summary>
public sealed partial class SpecialAbilityCommandImageContent : Component
{
    /// <summary>Drawn pointing up, and to the lower left.</summary>
    partial Picture upArrowImage { get; set; }
    partial Picture diagonalArrowImage { get; set; }
    partial Picture keyImage { get; set; }

    /// <summary>It holds a step.</summary>
    public bool IsEnable { get; set; }

    public void SetCommandImage(SpecialAbilityCommandId commandId)
    {
        // Relies on the order of the enum: ids from ActionKey on are keys, and below it odd ids
        // are diagonal, even ones straight.
        bool isKey = commandId >= SpecialAbilityCommandId.ActionKey,
            isDiagonal = !isKey && (int)commandId % 2 == 1;
        // Scale and rotation are set outright, not added up, so a component can be given another
        // step. A straight arrow turns by 90 - 45 * id degrees: 2 gives 0 and stays upright, 6
        // gives -180 and points down.
        if (isKey)
            keyImage.Sprite = Icon(
                commandId switch
                {
                    SpecialAbilityCommandId.SwitchLeft => Key.SwitchLeft,
                    SpecialAbilityCommandId.SwitchRight => Key.SwitchRight,
                    _ => Key.Action,
                }
            );
        else if (isDiagonal)
            diagonalArrowImage.Node.Scale = new(
                commandId is SpecialAbilityCommandId.RightUpArrow or SpecialAbilityCommandId.RightDownArrow ? -1 : 1,
                commandId is SpecialAbilityCommandId.LeftUpArrow or SpecialAbilityCommandId.RightUpArrow ? -1 : 1,
                1
            );
        else
            upArrowImage.Node.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(90 - 45 * (int)commandId));
        upArrowImage.Node.Active = !isKey && !isDiagonal;
        diagonalArrowImage.Node.Active = isDiagonal;
        keyImage.Node.Active = isKey;
    }

    /// <summary>
    /// Uses the pad type reported at the moment of the call, so a shown icon changes only when
    /// SetCommandImage runs again.
    /// </summary>
    static Sprite? Icon(Key key) =>
        UIResourceLoader.Get<Sprite>(
            UIResourceLoader.GroupName.KeyIcon,
            InputDeviceUtility.GetDeviceKeyIconName(InputUtil.GetHeldGamePadType(), key)
        );

    /// <summary>White while it is the player's turn to enter it.</summary>
    public void SetGrayOutEnable(bool isEnable) =>
        upArrowImage.Color = diagonalArrowImage.Color = keyImage.Color = isEnable ? TextColors.White : TextColors.Gray;
}
