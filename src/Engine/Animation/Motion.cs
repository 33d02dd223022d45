namespace Engine;

/// <summary>Where a controller stands: name and path hash of the state, time in passes of its clip (may exceed 1). All zero = nothing runs.</summary>
public readonly record struct Motion(int Name, int Path, float Time, float Length, bool Loops)
{
    public bool HasEnded => Name != 0 && (Loops || Time >= 1);

    public bool Is(string state) => Name == Animator.Hash(state);
}
