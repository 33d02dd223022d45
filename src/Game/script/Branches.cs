using Vorn.Management;
using Vorn.Map;
using static Vorn.Interpreter.Result;

namespace Vorn.Interpreter.Instructions;

/// <summary>Jumps that depend on the player, the party or somebody on the map.</summary>
static class Branches
{
    public static readonly InstructionTable<MainCore> Table = new()
    {
        ["BranchByPlayerDirection"] = c =>
            c.JumpTo(
                c.Int(
                    Field.Entities.GetPlayerEntity()?.GetNormalizedDirectionVector() switch
                    {
                        { X: > 0 } => 1,
                        { X: < 0 } => 3,
                        { Y: > 0 } => 0,
                        _ => 2,
                    }
                )
            ),
        ["BranchByCharacter"] = c => JumpIf(c, c.Int(1) == (Members(c.Int(2) != 0).Contains(c.Int(0)) ? 0 : 1), 3),
        ["BranchByLeader"] = c => JumpIf(c, Leader == c.Int(0), 1),
        ["BranchByNumOfMember"] = c => JumpIf(c, Internal.Main.OperationMain(Members(c.Int(0) != 0).Count(), c.Int(1), c.Text(0)) == 1, 2),
        ["BranchByEntityActive"] = c => JumpIf(c, IsActive(c.Int(0)) == (c.Int(1) == 0), 2),
        ["BranchByOriginalAudioType"] = c => JumpIf(c, SystemConfig.Instance.BgmType == AudioManager.BgmType.Original, 0),
    };

    static Result JumpIf(MainCore c, bool holds, int target) => holds ? c.JumpTo(c.Int(target)) : Next;

    /// <summary>The party, or all who may be in it, by their status.</summary>
    static IEnumerable<int> Members(bool everybody) =>
        everybody
            ? UserDataManager.Instance.OwnedCharacterList.Where(m => m.IsEnableCorps).Select(m => m.characterStatusId)
            : UserDataManager.Instance.GetMemberIndexList().Select(StatusAt);

    static int StatusAt(int place) => UserDataManager.Instance.GetMemberData(place)?.characterStatusId ?? 0;

    static int Leader =>
        StatusAt(
            SaveMapManager.Instance.SaveData.PlayableCharacterCorpsId is >= 0 and var chosen
                ? chosen
                : UserDataManager.Instance.GetMemberIndexList().FirstOrDefault(-1)
        );

    static bool IsActive(int id) =>
        (
            Field.Entities.GetFieldEntity(id) ?? throw new WarningFactorBase($"Invalid Entity Assignment - entityID ({id}) is null")
        ).IsRunning;
}
