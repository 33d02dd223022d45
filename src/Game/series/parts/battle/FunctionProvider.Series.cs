/*
 * Registers factories by FunctionType in two tables, effects and functions, and forwards the start
 * and end of an act to ActPreparation and BattleActExection. Each entry is a lambda, so an object
 * is built when the entry is called, not when it is registered.
 */
using static Vorn.Defaine.Master.FunctionType;

namespace Vorn.Battle.Function;

partial class FunctionProvider
{
    public static ActFunctionBase CreateActFunction(BattleActData act) => new ActPreparation(act).Run();

    public static void AfterActionFunction(BattleActData act) => BattleActExection.RememberRelease(act);

    static partial void AddOthers()
    {
        effects[Recovery] = () => new RecoveryFunction();
        effects[Magic] = () => new MagicFunction();
        effects[Absorption] = () => new AbsorptionFunction();
        effects[BaseValueFixedHPRecovery] = () => new BaseValueFixedHPRecoveryFunction();
        effects[BaseValueFixedHPMagic] = () => new BaseValueFixedHPMagicFunction();
        effects[ResultValueFixedHPRecovery] = () => new ResultValueFixedHPRecoveryFunction();
        effects[OneDigitHP] = () => new OneDigitHPFunction();
        effects[ParameterFixedCoefficientPhysical] = () => new ParameterFixedCoefficientPhysicalFunction();
        effects[ThrowItem] = () => new ThrowItemFunction();

        // Recovery, Magic and OneDigitHP share BattleFunction4 while Absorption gets
        // BattleFunction13; the remaining types above receive only an effect in this method.
        functions[Recovery] = () => new BattleFunction4();
        functions[Magic] = () => new BattleFunction4();
        functions[Absorption] = () => new BattleFunction13();
        functions[OneDigitHP] = () => new BattleFunction4();
    }
}
