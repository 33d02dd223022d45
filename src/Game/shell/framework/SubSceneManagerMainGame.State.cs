namespace Vorn.Scene;

// What is going on in the main game. Everybody may ask for it.
partial class SubSceneManagerMainGame
{
    public enum State
    {
        Init,
        ChangeMap,
        FieldReady,
        Player,
        Transport,
        Menu,
        GpsMenu,
        ExpandMinimap,
        Message,
        Shop,
        ChangeName,
        Gimmick,
        Event,
        Battle,
        GotoTitle,
        MiniGame,
        FieldHelp,
    }
}
