/*
 * Adds to a result what was stolen and which arms hit. Each of the two has its own interface, so a
 * caller can ask for IStealCalcInfo or IArmCalcResult without knowing CalcResult. Nothing is
 * worked out here: the getters return the fields that the setters write.
 */
namespace Vorn.Systems;

partial class CalcResult : IStealCalcInfo, IArmCalcResult
{
    public CalcInfo? calcInfo;

    public void SetValue(int value) => this.value = value;

    public void SetStealContentId(int contentId) => stealContentId = contentId;

    public int GetStealContentId() => stealContentId;

    /// <summary>
    /// Both arms are written together, so a caller that means to change one must pass the other's
    /// state again.
    /// </summary>
    public void SetArmHit(bool rightArmHit, bool leftArmHit) => (isRightArmHit, isLeftArmHit) = (rightArmHit, leftArmHit);

    public bool IsRightArmHit() => isRightArmHit;

    public bool IsLeftArmHit() => isLeftArmHit;
}

/// <summary>A result that may carry something stolen.</summary>
public interface IStealCalcInfo
{
    void SetStealContentId(int contentId);

    int GetStealContentId();
}

/// <summary>A result that knows which hand has hit.</summary>
public interface IArmCalcResult
{
    void SetArmHit(bool rightArmHit, bool leftArmHit);

    bool IsRightArmHit();

    bool IsLeftArmHit();
}
