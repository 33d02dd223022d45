namespace Serial.Qelt.UI;

/// <summary>Shows how far a member of the party has come, while the credits roll.</summary>
public abstract partial class EndRollStatusWindow : Engine.Component
{
    public abstract void Initialized();
    public abstract void UpdateController();
    public abstract void SetData(int characterId);
    /// <param name="isOut">It also leaves by itself.</param>
    public abstract void Play(bool isOut);
    public abstract void Finish();
    public abstract void FoceEnd();
    public abstract bool IsPlaying();
    public abstract bool IsEndWaiting();
}
