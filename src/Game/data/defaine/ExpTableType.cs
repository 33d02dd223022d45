namespace Vorn.Defaine.Master;

/// <summary>What a curve of experience belongs to.</summary>
public enum ExpTableType
{
    LevelExp = 1,
    JobExp = 101,
    SkillExp = 201,
}
