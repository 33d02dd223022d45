using Vorn.Data.User;

namespace Vorn.Battle;

/// <summary>The party that enters a battle: copies, which are written back at its end.</summary>
public sealed class BattlePlayerInstanceData(List<OwnedCharacterData> ownedCharacterDatas, List<Corps> corpsList)
{
    public List<OwnedCharacterData> ownedCharacterDatas { get; } = ownedCharacterDatas;
    public List<Corps> corpsList { get; } = corpsList;

    public int GetPlayerDataLength() => ownedCharacterDatas.Count;

    public OwnedCharacterData GetOwnedCharacterData(int index) => ownedCharacterDatas[index];

    public OwnedCharacterData? GetOwnedCharacterData(Corps corps) => ownedCharacterDatas.Find(c => c.Id == corps.CharacterId);

    public Corps? GetCorps(OwnedCharacterData character) => corpsList.Find(c => c.CharacterId == character.Id);

    public List<Corps> GetCorpsList() => corpsList;
}
