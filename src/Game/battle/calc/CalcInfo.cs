using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.User;

namespace Vorn.Systems;

/// <summary>The act that is being reckoned, as far as formulas ask for more than user and target.</summary>
public record struct CalcInfo
{
    public Command? command;
    public int rank;

    /// <summary>The act strikes with the hand that its user prefers.</summary>
    public bool isDominantArm;
    public Weapon? userWeapon,
        userRightWeapon,
        userLeftWeapon;
    public int targetSum,
        rangeId,
        userJobLevel,
        targetJobLevel,
        userRightArmSkillLevel,
        userLeftArmSkillLevel;
    public CorpsId userCorpsId,
        targetCorpsId;
    public int dataA,
        dataB,
        dataC;

    /// <summary>Somebody only wants to know what the act would do: nothing happens.</summary>
    public bool isHitTypeOnly;
    public int baseHitRate;
    public bool isTargetMP;
    public OwnedCharacterData? userCharaData,
        targetCharaData;
    public Monster? targetMonster;

    /// <summary>Somebody in the middle is struck from behind: in another title of the series.</summary>
    public bool isSideAttack;
}
