/*
 * Passes base plus temporary attack speed through Cut with the MAX_ATTACK_SPEED key, and leaves
 * accuracy count and active attributes to subclasses.
 */
namespace Vorn.Data;

partial class CharacterParameterBase
{
    public virtual int ConfirmedAttackSpeed() => Cut(BaseAttackSpeed + TemporaryAttackSpeed, "MAX_ATTACK_SPEED");

    public abstract int ConfirmedAccuracyCount();

    public abstract List<int> ConfirmedActiveAttributeList();
}
