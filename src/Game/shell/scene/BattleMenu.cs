/*
 * Loads what the battle screens need, creates them, and updates them while the battle state lasts.
 * SetUp spreads the creation over several ticks; StateInit, StateUpdate and StateExit then open,
 * drive and close the screens. The work sits in static methods, so it can be used without an
 * instance of this part.
 */
using Engine;
using Vorn.Management;
using Vorn.UI;
using static Vorn.UI.UIResourceLoader;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Scene;

/// <summary>What lies over a battle. What happened to the party there shows in its values afterwards.</summary>
public sealed partial class BattleMenu : MainGamePart
{
    protected override IEnumerator<Tick>? SetUp() => CreateScreens();

    internal static IEnumerator<Tick> CreateScreens()
    {
        var screens = UIResourceLoader.Instance;
        // All requests go out before the first wait, so no group has to wait for another to be
        // asked for.
        screens.RequestLoadListedAssets<Template>(GroupName.Battle, screens.TemplateList);
        screens.RequestLoadListedAssets<Template>(GroupName.TypeCommon, screens.TemplateList);
        foreach (string group in screens.AtlasList.Keys)
            screens.RequestLoadListedAssets<SpriteAtlas>(group, screens.AtlasList);
        while (
            !screens.CheckLoadListedAssets([GroupName.Battle, GroupName.TypeCommon], screens.TemplateList)
            || !screens.CheckLoadListedAssets(screens.AtlasList.Keys, screens.AtlasList)
        )
            yield return Tick.Next;
        // The screens are created only after both templates and atlases have arrived.
        BattleUIManager.Create();
        ResultUIManager.Instance!.Initialize();
        // The damage numbers are made by a task, which is polled so that the steps end only when
        // it has completed.
        var numbers = DamageViewUIManager.Instance!.CreateTask();
        while (!numbers.IsCompleted)
            yield return Tick.Next;
    }

    public override void StateInit(State state) => BattleUIManager.Initialize();

    public override void StateUpdate(State state) => UpdateScreens();

    internal static void UpdateScreens()
    {
        // The view is updated before the controller, and the result screen comes last.
        BattleUIManager.UpdateView();
        BattleUIManager.UpdateController();
        ResultUIManager.Instance!.UpdateController();
    }

    public override void StateExit(State state) => CloseScreens();

    internal static void CloseScreens()
    {
        BattleUIManager.Exit();
        // Refreshes the owned characters' parameters once the battle screens are closed.
        new OwnedCharacterClient().UpdateParameter();
    }
}
