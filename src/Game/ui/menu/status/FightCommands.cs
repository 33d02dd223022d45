using Serial;
using Serial.Qelt.Management;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Management;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What a member can choose in a fight: the commands of the trade, and between them what was put into its free places.</summary>
static class FightCommands
{
    public const int Count = 4;

    /// <summary>Their names, from top to bottom.</summary>
    public static List<string> Of(OwnedCharacterData member)
    {
        var commands = CommandUtility
            .GetReleaseCommand(member, member.CommandList.FindAll(c => c.CommandType == (int)CommandType.Default))
            .ConvertAll(c => Shown(c, member));
        var (first, free) = FreePlaces(member.JobId);
        if (commands.Count + free - Count is > 0 and var tooMany)
            commands.RemoveRange(first, Math.Min(tooMany, commands.Count - first));
        var names = commands.ConvertAll(c => MenuText.Named(c.MesIdName));
        names.InsertRange(
            Math.Min(first, names.Count),
            member.EquipmentAbilitys.Where(id => id != 0).Select(id => MenuText.Named(MasterManager.GetData<Content>(id)?.MesIdName))
        );
        return names;
    }

    /// <summary>Who has caught something lets it go with the same command.</summary>
    static Command Shown(Command command, OwnedCharacterData member) =>
        command.Id == CommandData.HanatsuCommandId && member.CommandList.Find(c => c.Id == CommandData.ToraeruCommandId) is { } capture
            ? capture
            : command;

    static (int First, int Count) FreePlaces(int job) =>
        ProviderManager.Instance.JobInfomationProvider.IsSuppinJob(job) ? (1, 2)
        : job == (int)JobInfomationData.JobId.Impressionist ? (1, 3)
        : (2, 1);
}
