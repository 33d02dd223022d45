namespace Serial.Template.ExtraSoundPlayer;

/// <summary>Music that the player of the extras does not list.</summary>
public class ExtraSoundPlayer
{
    public virtual IReadOnlyList<int> GetNotViewMusicIdList(bool isArrange) => [];
}
