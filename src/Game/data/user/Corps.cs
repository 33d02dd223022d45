using Engine;
using Vorn.Defaine.User;

namespace Vorn.Data.User;

/// <summary>One position of the party: its row, and who stands there.</summary>
[JsonRecord]
public sealed partial class Corps
{
    public CorpsId Id { get; set; }

    /// <summary>0 for nobody.</summary>
    public int CharacterId { get; set; }

    public Corps Clone() => (Corps)MemberwiseClone();
}
