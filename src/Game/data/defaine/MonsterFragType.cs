namespace Vorn.Defaine.Master;

/// <summary>What is special about a monster.</summary>
public enum MonsterFragType
{
    Undead = 2,
    Foremost = 3,
    UnableMP = 4,
    SafeQelt = 5,
    ScanFails = 14,
    ResistWeakMakerAll = 15,
    ResistWeakMakerThunder = 16,
    NoEnemyDead = 17,
    EnemyHP1 = 18,
    NoDamageNumber = 19,
    NoMotion = 20,

    /// <summary>What it can't stand is said before the fight, or in it.</summary>
    WeaknessNamed = 21,
}
