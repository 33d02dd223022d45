namespace Vorn.Battle;

partial class ActSelectEnemyController
{
    public override void ActSelectFirstAttack() => ActSelect?.ActSelectFirstAttack();

    /// <summary>It has been hit too often in this act to answer once more.</summary>
    public bool IsNotExecutionCounter() => counterCount >= counterMaxCount;
}
