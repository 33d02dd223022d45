using Vorn.Defaine.User;

namespace Vorn.Management;

partial class CorpsClient
{
    public void SetId(int index, CorpsId id) => SwitchByIndex(index, id);

    /// <summary>The character's row, for now: the formation in use stays as it is.</summary>
    public void Switch(int characterId, CorpsId id) => Party.Find(c => c.CharacterId == characterId)?.Id = id;

    /// <summary>Two members change places for now; the rows stay. Who is not in the party counts as its first.</summary>
    public void Sort(int fromCharacterId, int toCharacterId)
    {
        var (from, to) = (Party[Place(fromCharacterId)], Party[Place(toCharacterId)]);
        (from.CharacterId, to.CharacterId) = (to.CharacterId, from.CharacterId);

        static int Place(int characterId) => Math.Max(Party.FindIndex(c => c.CharacterId == characterId), 0);
    }
}
