using Vorn.Data.User;

namespace Vorn.Battle;

/// <summary>The party that enters a battle: copies, which are written back at its end.</summary>
public sealed partial class BattlePlayerInstanceData(List<OwnedCharacterData> ownedCharacterDatas, List<Corps> corpsList)
{
    public List<OwnedCharacterData> ownedCharacterDatas { get; } = ownedCharacterDatas;
    public List<Corps> corpsList { get; } = corpsList;

    public OwnedCharacterData? GetOwnedCharacterData(Corps corps) => ownedCharacterDatas.Find(c => c.Id == corps.CharacterId);
}
