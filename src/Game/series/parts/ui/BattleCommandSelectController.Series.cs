using Engine;
using Vorn.Battle;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Defaine.Audio;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;
using Key = System.Input.Key;

namespace Vorn.UI.KeyInput;

partial class BattleCommandSelectController
{
    public void CursorClear() => list.Select(0);
}
