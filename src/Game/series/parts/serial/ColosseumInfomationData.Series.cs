/*
 * Defaults to no monsters and branch 0; overrides supply the real ones.
 */
namespace Serial.Template.Management;

partial class ColosseumInfomationData
{
    public virtual IReadOnlyDictionary<int, int> GetMonsterList() => new Dictionary<int, int>();

    public virtual int GetBranchId(int selectItemContentId) => 0;
}
