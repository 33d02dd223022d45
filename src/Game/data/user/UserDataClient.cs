using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;
namespace Vorn.Management;

/// <summary>Changes what belongs to the party as a whole.</summary>
public sealed partial class UserDataClient
{
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>The party may take the job, and everybody begins at its first level.</summary>
    public void AddReleaseJob(int jobId)
    {
        Data.ReleasedJobs.AddOnce(MasterManager.GetData<Job>(jobId) ?? throw new KeyNotFoundException($"Job not found : {jobId}"));
        foreach (var character in Data.OwnedCharacterList) new OwnedCharacterClient().ReleaseJob(character.Id, jobId);
    }

    public void AddOwnedMagic(int contentId) { if (Data.OwnedMagicList.AddOnce(Find(contentId, ContentType.Ability))) ProviderManager.Instance.MagicSwordProvider.UpdateOwnedData(contentId); }

    static int Find(int contentId, ContentType type) => MasterManager.GetData<Content>(contentId) is not { } content ? throw new KeyNotFoundException($"Content is not found in master data.  [contentId] : {contentId}")
        : content.TypeId == (int)type ? contentId : throw new ArgumentException($"Content type is not {type}.  [contentId] : {contentId}");
}
