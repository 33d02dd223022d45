using Vorn.Data.User;

namespace Serial.Template.Management;

partial class JobInfomationData
{
    public virtual IEnumerable<int> GetLearnedJobCommands(OwnedCharacterData targetData, int jobId) => [];

    public virtual int GetFormulaHp(OwnedCharacterData target, int level) => 0;

    public virtual int GetFormulaMp(OwnedCharacterData target, int level) => 0;
}
