namespace Vorn.Data.Master;

partial class Monster
{
    /// <summary>Abilities that spare bosses spare every monster whose value is not 0.</summary>
    public bool IsBoss() => Boss == 1;
}
