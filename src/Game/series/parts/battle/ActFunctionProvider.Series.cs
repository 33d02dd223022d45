/*
 * Closing comes down to one step here, hiding the battle message.
 */
using Vorn.Battle.Function;

namespace Vorn.Battle;

partial class ActFunctionProvider
{
    public static void Close() => BattleMessage.Hide();
}
