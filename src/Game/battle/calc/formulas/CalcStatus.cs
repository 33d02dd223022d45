using Vorn.Data;
using Vorn.Data.Master;

namespace Vorn.Battle.Calc;

/// <summary>By which key an act is reckoned, and the numbers that come with the key.</summary>
public readonly record struct CalcData(string Prog, int DataA, int DataB, int DataC, int CriticalRate = 0);

/// <summary>What formulas and steps read of a blow. The short names are those of the formula table.</summary>
public sealed class CalcStatus(Blow blow)
{
    /// <summary>Whatever they may ask beside it.</summary>
    public readonly Blow Blow = blow;
    public readonly CharacterParameterBase user = blow.User,
        target = blow.Target;
    public readonly Ability? ability = blow.Ability;

    /// <summary>The act has more than one target.</summary>
    public readonly bool targetAll = blow.IsForMany;
    public readonly string Prog = blow.Key.Prog;

    /// <summary>The numbers of the key.</summary>
    public readonly int A = blow.Key.DataA,
        B = blow.Key.DataB,
        C = blow.Key.DataC;

    /// <summary>An attack formula has made the act a lucky one.</summary>
    public bool isCritical;

    /// <summary>From 0 to most.</summary>
    public int Draw(int most) => Blow.Draw(most);

    // The user: level, strength, agility, magic, attack, hits of his own.
    public int L => user.ConfirmedLevel();
    public int S => user.ConfirmedPower();
    public int Ag => user.ConfirmedAgility();
    public int Mg => user.ConfirmedProgMagic();
    public int Atk => user.ConfirmedAttack();
    public int Dia => user.ConfirmedDamageDiemeter();

    /// <summary>The weapon with what conditions add to it, and by itself.</summary>
    public int W => Blow.Weapon.GetCalcAttack(user);
    public int Wm => Blow.Weapon.Attack;

    // The target: defence, evasion and level.
    public int Def => target.ConfirmedDefense();
    public int MDef => target.ConfirmedAbilityDefense();
    public int Eva => target.ConfirmedEvasionRate(false);
    public int MEva => target.ConfirmedAbilityEvasionRate(false);
    public int tL => target.ConfirmedLevel();

    /// <summary>Of what some steps take a share: mostly the target's HP.</summary>
    public int parameterValue =>
        Prog switch
        {
            "BREATH1" => target.ConfirmedMaxHp(),
            "BREATH2" or "BREATH3" => user.CurrentHP,
            "MAGIC_HAMMER" => target.CurrentMP,
            "MARGIN_DAMAGE" => 0,
            _ => target.CurrentHP,
        };
}
