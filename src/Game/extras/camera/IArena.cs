using Engine;

namespace Vorn.UI;

/// <summary>Where the fights of the bestiary take place, with the party that was saved last.</summary>
public interface IArena
{
    /// <summary>There is a party to fight with.</summary>
    bool HasParty { get; }

    /// <summary>Behind a covered screen; brings in the party and all that fights need.</summary>
    IEnumerator<Wait> Prepare();

    /// <summary>Loads the fight, then the screen as it stands becomes a picture that will give way to it.</summary>
    IEnumerator<Wait> Approach(Company company);

    /// <summary>Until it is won, lost or left.</summary>
    /// <param name="view">The ground gives way to its picture as long as there is one.</param>
    IEnumerator<Wait> Fight(Company company, CameraView view);
}
