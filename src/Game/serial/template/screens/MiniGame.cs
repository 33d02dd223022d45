using Engine;
using Vorn.Management;

namespace Serial.Template.MiniGame;

/// <summary>The screens of a title's game within the game.</summary>
public abstract partial class MiniGameResourceLoader
{
    public static class GroupName
    {
        public const string Game = "common_minigame";
        public static readonly string Ui = SystemConfig.Instance.IsTouchGamepadEnabled ? "key_minigame" : "touch_minigame";
    }

    public string MiniGameTemplate { get; protected set; } = "minigame_base";
    public string PuzzleBaseTemplate { get; protected set; } = "15puzzle_base";

    public abstract void Destroy();

    /// <summary>0 for the game, 1 for what lies around it.</summary>
    public abstract string GetGroupName(int num);
}

public abstract class MiniGameFactory
{
    public abstract IEnumerator<Tick> CreateTemplate(string GroupName, string AssetName, Node parent, Action<Node>? callBack);
}
