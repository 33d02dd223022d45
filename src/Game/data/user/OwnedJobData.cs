using Engine;

namespace Vorn.Data.User;

/// <summary>How far a member has come in a job.</summary>
[JsonRecord]
public sealed partial class OwnedJobData
{
    public int Id { get; set; }
    public int Level { get; set; }

    /// <summary>Ability points gathered in the job.</summary>
    public int CurrentProficiency { get; set; }

    public OwnedJobData Clone() => (OwnedJobData)MemberwiseClone();
}
