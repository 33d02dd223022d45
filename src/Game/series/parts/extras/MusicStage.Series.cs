using Engine;
using Vorn.Data.Master;

namespace Vorn.UI;

partial class MusicStage
{
    internal bool IsRolling => isRolling;
}
