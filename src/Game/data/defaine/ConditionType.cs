/*
 * Numbers the conditions in blocks with gaps between them, so a value says nothing about its
 * position in the list. Two numbers carry two names each, and code cannot tell such a pair apart.
 * ConditionDefine picks from these names the conditions that change a unit's looks.
 */
namespace Vorn.Defaine;

/// <summary>What a condition does.</summary>
public enum ConditionType
{
    Non = 0, Defend = 1, Escaping = 2, Escape = 3, Dying = 4, UnableFight = 5, Silence = 6, Sleep = 7, Paralysis = 8, Blind = 9, Poison = 10,
    Mineralization = 11, Confusion = 12, Transparent = 13, Blink = 14, Heist = 15, Slow = 16, Stop = 17, Brave = 18, Proteus = 19, Barthunder = 20,
    Barfire = 21, Barcold = 22, Barmagic = 23, BarAll = 24, Regeneration = 25, Aging = 32, Avatar = 33, Zombie = 34, Saber = 101, Giant = 102,
    /// <summary>
    /// MaxHpUp equals Giant, as both are 102: a test for one also meets the other, a switch cannot
    /// have a case for both, and turning the value into text may give either name.
    /// </summary>
    MaxHpUp = 102, AccuracyRateUp = 103, Invia = 104, AttackCountDown = 105, AttackUp = 106, Protectra = 107, ProtectraDrink = 108, Aura = 201,
    Wall = 202, Salmon = 203, Venom = 204, Forget = 205, Bacchus = 206, BattleSong = 301, DefensiveSong = 302, DefensiveLight = 303, Warrior = 304,
    Viking = 305, Summoner = 306, KnightDefend = 307, Attract = 308, DarkCloud = 309, BarrierChangeWeakFire = 310, BarrierChangeWeakIce = 311,
    /// <summary>
    /// Double and Slip are both 407, so they too are one key in a dictionary and one condition in a
    /// comparison.
    /// </summary>
    BarrierChangeWeakThunder = 312, Child = 401, Frog = 402, Pig = 403, Doom = 404, SlowlyMineralization = 405, Curse = 406, Double = 407, Slip = 407,
    MagneticForce = 408, Rivodido = 409, Bersak = 410, Shell = 412, Reflex = 413, Hide = 416, Lie = 417, Patience = 418, PhysicalInvalidation = 419,
    Jump = 420, Accumulate = 421, Tying = 422, Protect = 423, HideDying = 424, AgilityDown = 425, Pair = 429, PairSkill = 430, Invincible = 431,
    ProtectedTarget = 432, ProtectDying = 433, Mysteregg = 437, GeasRing = 442, AlwaysHit = 443, AlwaysHitReverse = 444, Manipulate = 501, Capture = 502,
    ElementalPower = 503, DefendIgnore = 504, DragonKiss = 505, Quick = 506, MagicSword = 507, Catch = 508, Circle = 509, Impersonation = 510,
    Withdraw = 511, AttackCntHarf = 512, AttackCntDouble = 513, AttackDouble = 514, EnemyManipulate = 515, Throb = 516, Mute = 517, Song = 518,
    TakenSong = 519, Stalker = 520, Costume = 521, CrawlingDown = 522, Panthera = 523, LevelUp = 524, LevelDown = 525, DefenseDown = 526,
    MagicDefenceDown = 527, WallBody1 = 528, WallBody2 = 529, WallBody3 = 530, WallBody4 = 531, Kappa = 601, Reraise = 602, Freeze = 603, Vanish = 604,
    WeakMaker = 605, TipsForKnights = 606, Madou = 607, Ghost = 608, DoomEx = 609, ShellDying = 610, ProteusDying = 611, MagicSealSword = 612,
    BlackBelt = 613, Dive = 614, SnipersEye = 615, Rampage = 616, AirAnchor = 617, WildFang = 618, Dance = 619, Sketch = 620, Trance = 621, Torvik = 622,
    OverlayMark = 623, NoSelect = 625, SpSwordSky = 626, StopAndDamage = 627, Withdrawal = 628, EquipmentEvasion = 629, Temptation = 630, NoDamage = 656,
    Inhale = 657, Dejong = 659, SwordThatCutsIron = 660, Fury = 661, NonDead = 662, DoomZonbie = 663, DoomEquipment = 664, DisguiseSoldier = 665,
    /// <summary>
    /// Naked has a monster asset in ConditionDefine, while the two disguises are only listed as
    /// changing the image; a lookup of the asset key has to reckon with a missing entry.
    /// </summary>
    DisguiseMerchant = 666, NotTargeting = 667, Naked = 668, CombatIneffective = 669, RestrictedBattle = 670,
}
