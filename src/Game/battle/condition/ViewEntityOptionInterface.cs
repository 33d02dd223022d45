namespace Vorn.Battle;

/// <summary>A condition that may hide what its bearer suffers.</summary>
public interface ViewEntityOptionInterface
{
    bool GetDamageView();
}
