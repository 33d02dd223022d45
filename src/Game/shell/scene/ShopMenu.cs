namespace Vorn.Scene;

/// <summary>What lies over the field in a shop.</summary>
public sealed partial class ShopMenu : MainGamePart;
