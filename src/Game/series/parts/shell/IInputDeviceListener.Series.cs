/*
 * Treats a touch pad as a direction unless the listener implements the callback itself.
 */
using System.Numerics;

namespace System.Input;

partial interface IInputDeviceListener
{
    void OnTouchPadCallback(Vector2 axis) => OnDirection(axis);
}
