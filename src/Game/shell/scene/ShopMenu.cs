using State = Vorn.Scene.SubSceneManagerMainGame.State;
namespace Vorn.Scene;

/// <summary>Buying and selling. Until there are shops, the door closes again at once.</summary>
public sealed partial class ShopMenu : MainGamePart
{
    public override void StateInit(State state) => NotYet("The shop");
}
