/*
 * Tells from shader values whether a figure is invisible: either a clear tint with nonzero weight
 * and no addition, or zero alpha together with a clear dissolve colour.
 */
using Engine;

namespace Vorn.Battle;

partial class BattleUtility
{
    static readonly Prop isAddition = "_IsAddition",
        tintColor = "_TintColor",
        tintColorWeight = "_TintColorWeight",
        alpha = "_Alpha",
        dissovleColor = "_DissovleColor";

    /// <summary>Nothing is left to be seen of it.</summary>
    public static bool IsShaderAlphaZero(EntityMeshRenderer figure) =>
        figure.GetFloat(isAddition) == 0 && figure.GetColor(tintColor).A == 0 && figure.GetFloat(tintColorWeight) != 0
        || figure.GetFloat(alpha) == 0 && figure.GetColor(dissovleColor).A == 0;
}
