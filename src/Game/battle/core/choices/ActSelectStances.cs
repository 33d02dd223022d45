using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Systems;
using static Vorn.Battle.BattleActData;

namespace Vorn.Battle;
