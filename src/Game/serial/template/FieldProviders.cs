using System.Numerics;
using Vorn.Map;
namespace Serial.Template.Map;

/// <summary>Measures of the figures on the field.</summary>
public class Entity
{
    /// <summary>How far all figures stand above their place.</summary>
    public virtual float CharacterOffset() => 0;
    /// <summary>Where the head begins, as a part of the figure's height.</summary>
    public virtual float DefaultBorderBodyHead() => .375f;
}

/// <summary>What vehicles do beside carrying somebody.</summary>
public class TransportationEvent
{
    /// <summary>Where the player's figure is while the submarine is under water.</summary>
    public virtual Vector3 SubmarineOffset() => default;
}

/// <summary>What the party may do on the field because of its abilities.</summary>
public class SpcialFlagProvider
{
    public virtual bool CanDash() => true;
    public virtual bool CanOpenFieldMenu() => true;
    public virtual bool IsUsableMapCommand() => true;
}

/// <summary>Which ways out can be taken back by magic.</summary>
public class TelepoCacheLogic
{
    /// <summary>The player leaves a map by a way that has a place to come back to.</summary>
    public virtual void StackCache(TelepoCache telepoCache, int destinationMapId, int entryPointId, int currentMapId, TelepoPointData telepoPointData) => telepoCache.Add(telepoPointData);
}
