using Engine;
namespace Vorn.Battle;

/// <summary>A number over a unit; it goes by itself.</summary>
public sealed partial class ViewDamageEntity : Component;

/// <summary>The counter of blows.</summary>
public sealed partial class HitCountEntity : Component;
