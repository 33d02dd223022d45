/*
 * Starts with an empty dictionary that callers can fill but not replace.
 */
namespace Vorn.Data.User;

partial class BattleCommandHistory
{
    public Dictionary<int, int> CommandAbilityIndexs { get; } = [];
}
