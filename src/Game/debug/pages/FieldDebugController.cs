using VornDebug;

namespace Vorn.Debugs;

/// <summary>What happens on maps.</summary>
public sealed class FieldDebugController : BaseDebugController
{
    public override string GetViewName() => "フィールド";

    public override IEnumerable<DebugPartsBase> Parts() =>
        [new CommonToggle("Monsters come", () => FieldFlag.EncountEnable, on => FieldFlag.EncountEnable = on)];
}
