namespace Vorn.UI;

partial interface IChoice
{
    /// <summary>Fingers choose with the first tap.</summary>
    bool IsOneTap { get; }
}
