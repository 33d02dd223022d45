namespace Vorn.Management;

/// <summary>What abilities cost: MP, or a use of their level.</summary>
public enum NumericalDisplayType
{
    QuantitySystem,
    FrequencySystem,
}
