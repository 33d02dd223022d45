/*
 * Numbers the kinds of abilities in blocks: 1 to 41, then groups from 301, 501 and 601. Every
 * value is written out, so a name can be added or moved without shifting the others, as long as
 * its number is still free.
 */
namespace Vorn.Defaine.Master;

/// <summary>The kind of an ability.</summary>
public enum AbilityType
{
    White = 1, Black = 2, Enemy = 3, Fight = 4, Defend = 5, Escape = 6, Change = 7, Skip = 8, Summon = 9, Ninjutsu = 10, Other = 11, TwoSwordStyle = 12,
    EnemyMagic = 13, Dark = 14, JumpUp = 15, JumpDown = 16, Prayer = 17, Aim = 18, Protect = 19, Throwing = 20, Steal = 21, PairSkill = 22, Lie = 23,
    Strengthen = 24, Drug = 25, Hide = 26, Accumulate = 27, Kick = 28, Patience = 29, Recall = 30, Scan = 31, SpiritualWave = 32, RecallFailure = 33,
    /// <summary>
    /// Non is 34 here, not 0; a field left at its default holds 0, which has no name and does not
    /// equal Non.
    /// </summary>
    Non = 34, NonAct = 35, PairSkillPrepare = 36, NotProtect = 37, Appear = 38, ItemKnowledge = 39, ReverseSkip = 40, TargetCharacterSkip = 41,
    Terrain = 301, WholeSlash = 302, DisorderlyShoot = 303, Attract = 304, KnightDefend = 305, KarateAccumulate = 306, TimeMagic = 501, MagicSword = 502,
    Animal = 503, BlueMagic = 504, Formulation = 505, Drinking = 506, Loose = 507, CallSummon = 508, Meteor = 511, Mineuchi = 512, MagicFight = 513,
    DanceQelt = 514, AimQelt = 515, Iainuki = 516, Hissatsu = 601, SpecialAbility = 602, Dance = 603, Madou = 604, Trance = 605, TranceEnd = 606,
    StealTiro = 607, StealAttack = 608, Throw = 609, MagicSeal = 610, Skech = 611, Operate = 612, Slot = 613, GilThrow = 614, Dive = 615, Mimic = 616,
    /// <summary>
    /// 624 is left out between Machine and Rampage, so the block cannot be walked by counting up.
    /// </summary>
    PrayerTiro = 617, Shock = 618, Ghost = 619, DyingSpAttack = 620, Interceptor = 621, Torvik = 622, Machine = 623, Rampage = 625, ContinuousMagic = 626,
    bothHands = 627, DyingMagic = 628, AddMagic = 629, Sketch_White = 630, Sketch_Black = 631, Sketch_Enemy = 632, Sketch_Fight = 633,
    Sketch_EnemyMagic = 634, Sketch_BlueMagic = 635, Sketch_Dance = 636, DanceAct = 637, DanceFail = 638,
}
