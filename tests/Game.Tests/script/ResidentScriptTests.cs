/*
 * Runs the camp script on a tiny map made for the test, and checks that it heals and then gives
 * the control back.
 */
using Vorn.Management;
using State = Vorn.Scene.SubSceneManagerMainGame.State;

namespace Vorn.Tests;

/// <summary>Scripts that play on every map.</summary>
[Trait("Speed", "Slow")]
public sealed class ResidentScriptTests
{
    [Fact]
    public void A_camp_heals_everybody_wherever_it_is_pitched()
    {
        using var field = new PlayedField("@..");
        var somebody = UserDataManager.Instance.OwnedCharacterList[0].Parameter;
        somebody.CurrentHP = 1;
        Assert.True(Engine.Scenes.Any<Scene.MainGame>()!.GetEventProcedureHandle()!.CreateActionScript().RunScript("camp", true, true));
        // Words on the screen show that the script has come far enough for the healing to be
        // checked.
        field.Host.Until(() => PlayedField.Words != "", 10);
        Assert.Equal(somebody.ConfirmedMaxHp(), somebody.CurrentHP);
        // At most four presses, and none once the player is free.
        for (int i = 0; i < 4 && PlayedField.Now != State.Player; i++)
            field.Press();
        field.Until(State.Player);
    }
}
