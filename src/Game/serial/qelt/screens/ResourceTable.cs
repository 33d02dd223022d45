/*
 * Adds this title's prefab paths for jobs and abilities to tables that the caller owns, taking
 * them from the Key or the Touch folder as the system setting says.
 */
using Vorn.Management;

namespace Serial.Qelt.UI.Common;

/// <summary>The screens of jobs and abilities.</summary>
public sealed class ResourceTable : Template.UI.Common.ResourceTable, IQeltProvider
{
    /// <summary>
    /// Worked out at each read, but paths already put into a table do not follow a later change of
    /// the setting.
    /// </summary>
    static string Folder => $"Serial/Res/UI/{(SystemConfig.Instance.IsTouchGamepadEnabled ? "Key" : "Touch")}/";

    public override void SetMenuTable(IDictionary<string, string> baseTable)
    {
        // Add throws if the key is already there, so one table cannot be filled twice; the battle
        // table below is overwritten instead.
        baseTable.Add("jobchange_info", Folder + "MainMenu/JobChange/Prefabs/jobchange_info");
        if (!SystemConfig.Instance.IsTouchGamepadEnabled)
            baseTable.Add("ability_content", Folder + "MainMenu/Ability/Prefabs/ability_content");
        baseTable.Add("ability_change_info", Folder + "MainMenu/AbilityChange/Prefabs/ability_change_info");
    }

    public override void SetBattleTable(IDictionary<string, string> baseTable) =>
        baseTable["skill_contents"] =
            Folder + "Result/Prefabs/" + (SystemConfig.Instance.IsTouchGamepadEnabled ? "skill_contents" : "skill_content");
}
