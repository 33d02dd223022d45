using Serial;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine.Content;

namespace Vorn.Management;

/// <summary>Changes what belongs to the party as a whole. What cannot be done changes nothing and is an error that says why.</summary>
public sealed partial class UserDataClient
{
    static UserDataManager Data => UserDataManager.Instance;

    /// <summary>The party may take the job, and everybody begins at its first level.</summary>
    public void AddReleaseJob(int jobId)
    {
        Data.ReleasedJobs.AddOnce(Find(jobId));
        foreach (var character in Data.OwnedCharacterList)
            new OwnedCharacterClient().ReleaseJob(character.Id, jobId);
    }

    public void RemoveReleaseJob(int jobId) => Data.ReleasedJobs.Remove(Find(jobId));

    /// <summary>True for a new word; false for one that is known, or is none.</summary>
    public bool AddKeyWord(int contentId) =>
        MasterManager.GetData<Content>(contentId)?.TypeId == (int)ContentType.Keyword && Data.OwnedKeyWaordList.AddOnce(contentId);

    public void RemoveKeyword(int contentId) => Remove(Data.OwnedKeyWaordList, contentId, ContentType.Keyword, "Keyword");

    public void AddOwnedMagic(int contentId)
    {
        if (Data.OwnedMagicList.AddOnce(Find(contentId, ContentType.Ability)))
            ProviderManager.Instance.MagicSwordProvider.UpdateOwnedData(contentId);
    }

    public void AddOwnedMagicStone(int contentId) => Data.OwnedMagicStoneList.AddOnce(Find(contentId, ContentType.MagicStone));

    public void RemoveOwnedMagicStone(int contentId) =>
        Remove(Data.OwnedMagicStoneList, contentId, ContentType.MagicStone, "MagicStoneList");

    static Job Find(int jobId) => MasterManager.GetData<Job>(jobId) ?? throw new KeyNotFoundException($"Job not found : {jobId}");

    static int Find(int contentId, ContentType type)
    {
        if (MasterManager.GetData<Content>(contentId) is not { } content)
            throw new KeyNotFoundException($"Content is not found in master data.  [contentId] : {contentId}");
        if (content.TypeId != (int)type)
            throw new ArgumentException($"Content type is not {type}.  [contentId] : {contentId}");
        return contentId;
    }

    static void Remove(List<int> list, int contentId, ContentType type, string name)
    {
        if (!list.Remove(Find(contentId, type)))
            throw new KeyNotFoundException($"{name} is not remember.  [contentId] : {contentId}");
    }
}
