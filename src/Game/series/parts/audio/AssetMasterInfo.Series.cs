/*
 * Reads the master tables of sound assets: whether an effect's row is marked Resident, the
 * effects' ids, and the number of rows.
 */
using Vorn.Data.Master;

namespace Vorn.Management.Audio;

partial class AssetMasterInfo
{
    public static bool IsResidentSe(int id) => Row<SeAsset>(id).Resident != 0;

    public static IEnumerable<int> GetSeIdList() => MasterManager.GetList<SeAsset>().Select(s => s.Id);

    public static int GetSeNum() => MasterManager.GetList<SeAsset>().Count;

    public static int GetBgmNum() => MasterManager.GetList<BgmAsset>().Count;
}
