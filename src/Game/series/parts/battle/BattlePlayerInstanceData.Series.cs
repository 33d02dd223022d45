/*
 * Reads out the party's characters and their corps entries. Indexes must be below
 * GetPlayerDataLength(), and GetCorps matches by character id and gives null when no entry fits.
 */
using Vorn.Data.User;

namespace Vorn.Battle;

partial class BattlePlayerInstanceData
{
    public int GetPlayerDataLength() => ownedCharacterDatas.Count;

    public OwnedCharacterData GetOwnedCharacterData(int index) => ownedCharacterDatas[index];

    public Corps? GetCorps(OwnedCharacterData character) => corpsList.Find(c => c.CharacterId == character.Id);

    public List<Corps> GetCorpsList() => corpsList;
}
