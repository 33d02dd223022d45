using Vorn.Data.Master;

namespace Vorn.Battle.Calc;

/// <summary>
/// What a key is beside its formulas and steps (<see cref="CalcMaster"/>). Rules, functions and pictures ask here and never for the key itself, so a new key
/// that is like another one stands beside it wherever that is named below.
/// </summary>
public readonly record struct KeyTraits(string? Key)
{
    // Blows
    /// <summary>What monsters do: no guard, row or defence weakens it, and no frog can do it.</summary>
    public bool IsMonsterAct => Key is "MON_ATTACK";

    /// <summary>A plain blow of a monster: others can step before its target, and some answer it.</summary>
    public bool IsMonsterBlow => Key is "MONSTER1" or "MONSTER2";

    /// <summary>With all the attack there is, however thick the shell.</summary>
    public bool KnowsNoLimit => Key is "GOBLIN_PUNCH";
    public bool IsBareHanded => Key is "PUNCH";
    public bool IsThrow => Key is "THROWING";

    /// <summary>It is paid with what it throws.</summary>
    public bool IsCoins => Key is "COIN_ATTACK";
    public bool IsSong => Key is "HARP";
    public bool IsBubbles => Key is "AQ_BREATH";

    /// <summary>A weapon with it strikes as spells do.</summary>
    public bool StrikesLikeSpell =>
        Key
            is "HARP"
                or "ROD"
                or "ELEMENT_DAMAGE"
                or "AQ_BREATH"
                or "GRAVITON"
                or "COQUETTISH_GLANCE"
                or "NO_ACT"
                or "DRAIN"
                or "HEALING_STAFF";

    // Elements
    /// <summary>The plain spell of an element.</summary>
    public bool IsElemental => Key is "ELEMENT_DAMAGE";
    public bool IsBreath => Key is "BREATH1" or "BREATH2" or "BREATH3";

    /// <summary>Which kind of spell lies on the weapon; 0 for every other act.</summary>
    public int BladeSpell =>
        Key switch
        {
            "MAGIC_SWORD1" => 1,
            "MAGIC_SWORD2" => 2,
            "MAGIC_SWORD3" => 3,
            _ => 0,
        };

    /// <summary>It has its elements in another way than by its row.</summary>
    public bool CarriesOwnElements => IsBreath || BladeSpell > 0;

    /// <summary>The spell on the user's weapon has no part in it.</summary>
    public bool LeavesBladeSpell => Key is "STEAL";

    // Taking
    public bool DrinksHp => Key is "DRAIN" or "SUCKER";
    public bool DrinksMp => Key is "ASPIL";
    public bool Drinks => DrinksHp || DrinksMp;

    /// <summary>It does what its user has lost so far, so his own HP count, whoever strikes for him.</summary>
    public bool CountsLostHp => Key is "MARGIN_DAMAGE" or "SUCKER";

    /// <summary>It shows a 0 while there is nothing to give back.</summary>
    public bool ShowsZero => Key is "MARGIN_DAMAGE";
    public bool TakesShare => Key is "GRAVITON";
    public bool Catches => Key is "CAPTURE";

    // Death and healing
    public bool Kills => Key is "DEATH";

    /// <summary>Only those who are proof against sudden death escape it.</summary>
    public bool KillsAllButSafe => Key is "DESION";
    public bool FailsOnSafe => Key is "BREATH2";
    public bool BringsBack => Key is "CURE_DEAD" or "CURE_DEAD_MP" or "ZOMBIE";

    /// <summary>Who has fallen gets up, but not as himself.</summary>
    public bool RaisesZombies => Key is "ZOMBIE";
    public bool InfectsTheFallen => Key is "ZOMBIE_BREATH";
    public bool RaisesByElements => Key is "ELEMENT";
    public bool GivesCondition => Key is "SET_STATUS_A";
    public bool Heals => Key is "HEAL";
    public bool HealsAll => Key is "HEAL_ALL";
    public bool HealsAndCures => Key is "HEAL_AND_CURE";

    /// <summary>A quarter of what it does to its target heals the party.</summary>
    public bool HealsPartyByQuarter => Key is "SILPH";
    public bool IsMedicine => Key is "HEALING_POTION";
    public bool IsMedicineForMp => Key is "ETHER";
    public bool HealsByBlow => Key is "HEALING_STAFF";

    /// <summary>Members are never missed by it.</summary>
    public bool IsSureForMembers => Key is "HEALING_STAFF" or "NO_ACT";

    // Acts of their own
    /// <summary>The user gives himself up for the target.</summary>
    public bool IsFusion => Key is "FUSION";
    public bool IsGuard => Key is "GOLEM";
    public bool ChangesSpeed => Key is "SPEED";
    public bool Misquotes => Key is "GUARD_OFF";
    public bool OnlyLooks => Key is "LIBRARY";
    public bool SwapsRows => Key is "POSITION_CHANGE";
    public bool Coaxes => Key is "COAX";
    public bool SwallowsAll => Key is "WORM_HOLE";

    /// <summary>Whoever uses it looks the other way from then on.</summary>
    public bool TurnsUser => Key is "UN_REVERSE";

    /// <summary>Members who have fallen are moved data_a towards the monsters, in data_b seconds.</summary>
    public bool DragsFallen => Key is "DREVAN";

    /// <summary>Five plants join the monsters.</summary>
    public bool GrowsGarden => Key is "WYVERN_GRASS";

    /// <summary>It has no formulas: its steps on the stage do everything.</summary>
    public bool IsStaged => TurnsUser || DragsFallen || GrowsGarden;

    // How it is shown
    /// <summary>What it does may be more than battles show.</summary>
    public bool MayOverflow => Key is "SET_HP" or "HEAL_ALL" or "DEATH_CLOW" or "TAIL_SCREW" or "FUSION" or "HUG" or "MAGIC_HAMMER";
    public bool ShowsNoNumber => Key is "SET_HP" or "DEATH_CLOW" or "TAIL_SCREW" or "FUSION" or "HUG";
}

public static class KeyTraitsUtility
{
    extension(Ability? ability)
    {
        /// <summary>Those of its own key; it may have none and be reckoned by the weapon's.</summary>
        public KeyTraits Traits => new(ability?.ProcessProg);
    }
}
