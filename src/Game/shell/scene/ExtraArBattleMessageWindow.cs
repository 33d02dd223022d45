using Vorn.Interpreter;
using Vorn.Management;
using State = Vorn.Management.SubSceneManagerExtraLibrary.State;

namespace Vorn.Scene;

/// <summary>What is said in the fights of the bestiary.</summary>
public sealed partial class ExtraArBattleMessageWindow : ArenaScreens
{
    protected override IEnumerator<Tick> CreateScreens()
    {
        for (var steps = MessageWindow.CreateSpeech(); steps.MoveNext(); )
            yield return Tick.Next;
        Integrator.Instance?.MessageReady = true;
    }

    /// <summary>Who left in the middle of a word leaves it behind.</summary>
    public override void StateExit(State state)
    {
        MessageWindowClient.Instance.Stop();
        base.StateExit(state);
    }

    public override void DestroyInstance()
    {
        Integrator.Bind(static i => i.MessageReady = false);
        base.DestroyInstance();
    }
}
