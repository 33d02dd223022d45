/*
 * Holds the hp and mp lost per character. TryAdd keeps the first entry, so adding 30 and then 20
 * for one id leaves 30; an id without an entry reads as 0.
 */
namespace Vorn.Battle;

partial class DamageAggregater
{
    public void Add(int characterId, int value) => hp.TryAdd(characterId, (value, 0));

    public void MPAdd(int characterId, int value) => mp.TryAdd(characterId, (value, 0));

    public int GetDamageByCharaId(int characterId) => hp.GetValueOrDefault(characterId).Lost;

    public int GetMPDamageByCharaId(int characterId) => mp.GetValueOrDefault(characterId).Lost;
}
