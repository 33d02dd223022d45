using System.Numerics;
using Vorn.Data.Master;
using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Map;

/// Into a fight. The effects on the way there are still to come.
partial class EventProcedure
{
    public void EventEncount(MonsterParty party, bool targetVisibility, int battleBgAssetId, int effectId, int colosseumBetItemId) => Fight(party, battleBgAssetId, false, colosseumBetItemId);
    public void EventEncountBoss(MonsterParty party, Vector2 cellPos, int battleBgAssetId) => Fight(party, battleBgAssetId, true, 0);
    void Fight(MonsterParty party, int ground, bool isBoss, int bet) => sceneHandle?.ChangeState(State.Battle, Scene.Battle.CreateBattleArugments(party.Id, ground, isBoss, bet));
}
