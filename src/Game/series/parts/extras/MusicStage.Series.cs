/*
 * Lets the rest of the assembly read isRolling without being able to set it.
 */
namespace Vorn.UI;

partial class MusicStage
{
    internal bool IsRolling => isRolling;
}
