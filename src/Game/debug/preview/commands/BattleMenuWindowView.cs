/*
 * Switches the three menu windows and the command buttons on and off, step by step, as the
 * controller reports what was pressed; it keeps no choice itself.
 */
using Engine;

namespace VornBattle.Battle;

/// <summary>Which windows of the plain battle menu are seen, and whether its commands can be pressed.</summary>
public sealed partial class BattleMenuWindowView : Component
{
    partial Node battleCommandWndow { get; set; }
    partial Node battleAttackSelectWindow { get; set; }
    partial Node battleEnemySelectWindow { get; set; }

    readonly LiveList<Button> commands = new();

    public void Initialize()
    {
        foreach (var window in (ReadOnlySpan<Node>)[battleCommandWndow, battleAttackSelectWindow, battleEnemySelectWindow])
            window.Active = false;
    }

    public void OnCommandWindow() => battleCommandWndow.Active = true;

    public void ActivationCommandButton() => Enable(true);

    public void InvalidationCommandButton() => Enable(false);

    /// <summary>What with?</summary>
    public void OnAttackSelectWindow() => battleAttackSelectWindow.Active = true;

    /// <summary>Whom?</summary>
    public void SelectedAttack()
    {
        battleAttackSelectWindow.Active = false;
        battleEnemySelectWindow.Active = true;
        // Shut while a target is chosen, so that no other command can be begun halfway.
        Enable(false);
    }

    /// <summary>
    /// Leaves the buttons shut: the controller opens them when the next member is asked.
    /// </summary>
    public void SelectedTargetUnit() => battleEnemySelectWindow.Active = false;

    void Enable(bool isEnabled)
    {
        for (int i = 0; i < commands.Count; i++)
            commands[i]!.Interactable = isEnabled;
    }
}
