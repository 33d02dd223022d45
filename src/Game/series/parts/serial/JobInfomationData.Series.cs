/*
 * Reports no learned commands for any job until a subclass overrides it.
 */
using Vorn.Data.User;

namespace Serial.Template.Management;

partial class JobInfomationData
{
    public virtual IEnumerable<int> GetLearnedJobCommands(OwnedCharacterData targetData, int jobId) => [];
}
