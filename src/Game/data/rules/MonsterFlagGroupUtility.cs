namespace Vorn.Systems;

public static class MonsterFlagGroupUtility
{
    /// <summary>Whether a monster's flag group holds a <see cref="Defaine.Master.MonsterFragType"/>.</summary>
    public static bool IsMatcthingFlag(int id, int flagId) => GroupMasterUtility.GetMonsterFlagList(id).Contains(flagId);
}
