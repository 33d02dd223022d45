/*
 * Extension methods that can be called on a null animator. The queries go through
 * SafeGetCurrentAnimatorStateInfo, which turns a missing animator into a default Motion, and the
 * commands are simply skipped. So callers need no null check, but they get no sign that a command
 * went nowhere.
 */
using Engine;

namespace Systems;

/// <summary>Speaks to controllers that may be missing. A missing or hidden one reads all zero and does nothing.</summary>
public static class AnimatorUtil
{
    public static Motion SafeGetCurrentAnimatorStateInfo(this Animator? animator, int layerIndex = 0) =>
        animator?.At(layerIndex) ?? default;

    /// <summary>A state that loops counts as ended.</summary>
    public static bool IsEnd(this Animator? animator) => animator.SafeGetCurrentAnimatorStateInfo().HasEnded;

    /// <summary>
    /// Reads layer 0 and gives 0 without an animator, unlike the overload with a name, which then
    /// gives 1 for any name but 0.
    /// </summary>
    public static float GetAnimationNormalizedTime(this Animator? animator) => animator.SafeGetCurrentAnimatorStateInfo().Time;

    /// <summary>Of this state; 1 while another one plays.</summary>
    public static float GetAnimationNormalizedTime(this Animator? animator, int animationName)
    {
        // Read once, so that name and time belong to the same moment.
        var now = animator.SafeGetCurrentAnimatorStateInfo();
        // A caller waiting for 1 is also let through when the state has been left or has not begun
        // yet.
        return now.Name == animationName ? now.Time : 1;
    }

    /// <summary>
    /// True if layer 0 plays one of the given states; with no hashes it is false.
    /// </summary>
    public static bool CheckCurrentAnimatorName(this Animator? animator, params ReadOnlySpan<int> shortNameHashs) =>
        CheckAnimatorName(animator.SafeGetCurrentAnimatorStateInfo(), shortNameHashs);

    public static bool CheckAnimatorName(Motion information, params ReadOnlySpan<int> hashes) => hashes.Contains(information.Name);

    /// <summary>
    /// Play takes the time before the layer, the reverse of the order here.
    /// </summary>
    public static void SafePlay(this Animator? animator, int stateNameHash, int layer = 0, float normalizedTime = 0) =>
        animator?.Play(stateNameHash, normalizedTime, layer);

    public static void SafePlay(this Animator? animator, string name, int layer = 0, float normalizedTime = 0) =>
        animator?.Play(name, normalizedTime, layer);

    public static void SafeSetTrigger(this Animator? animator, int hash) => animator?.Fire(hash);

    public static void SafeSetTrigger(this Animator? animator, string name) => animator?.Fire(name);

    public static void SafeResetTrigger(this Animator? animator, int hash) => animator?.Unfire(hash);

    public static void SafeResetTrigger(this Animator? animator, string name) => animator?.Unfire(name);

    public static void SafeSetBool(this Animator? animator, string name, bool value) => animator?.Set(name, value);
}
