using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
using Vorn.Defaine.Master;
using Vorn.Systems;

namespace Vorn.UI;

/// <summary>What a member brings into a fight: the commands as he will find them there, and the other abilities that he has set.</summary>
static class FightCommands
{
    /// <summary>Their names, from top to bottom.</summary>
    public static List<string> Of(OwnedCharacterData member)
    {
        var commands = CommandUtility.GetReleaseCommand(
            member,
            member.CommandList.FindAll(static c => c.CommandType == (int)CommandType.Default)
        );
        int things = commands.FindLastIndex(static c => c.ListType == (int)CommandListType.Item);
        var names = commands.ConvertAll(static c => MenuText.Named(c.MesIdName));
        names.InsertRange(
            things < 0 ? names.Count : things,
            member
                .EquipmentAbilitys.Select(static id => MasterManager.GetData<Content>(id))
                .OfType<Content>()
                .Where(static c => c.TypeId != (int)ContentType.Command)
                .Select(static c => MenuText.Named(c.MesIdName))
        );
        return names;
    }
}
