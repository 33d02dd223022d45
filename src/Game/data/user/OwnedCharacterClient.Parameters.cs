/*
 * Changes the HP, MP, conditions and gains of one character. Several methods hand a lambda to
 * Change, which finds the character by id, runs the lambda on it and answers it, or answers null
 * without running anything. AddMpCount does its own lookup, because the MP level must exist too,
 * and the correction methods work on a character passed in. SubtractionHp may add the Dying
 * condition itself, while AddParameter leaves that to ConditionUtility.
 */
using Engine;
using Vorn.Data.Master;
using Vorn.Data.User;
using Vorn.Defaine;
using Vorn.Systems;

namespace Vorn.Management;

// Experience, HP, MP, conditions and gains. Each answers the changed character, or nothing when there is none.
partial class OwnedCharacterClient
{
    /// <summary>The sign of the value does not matter.</summary>
    public OwnedCharacterData? AddHp(int characterId, int addValue) =>
        Change(characterId, c => c.Parameter.CurrentHP += Math.Abs(addValue));

    /// <summary>
    /// As with HP, the sign is dropped: -30 gives back 30.
    /// </summary>
    public OwnedCharacterData? AddMp(int characterId, int addValue) =>
        Change(characterId, c => c.Parameter.CurrentMP += Math.Abs(addValue));

    /// <summary>Hurts a character that stands; unless it may fall, 1 HP is left.</summary>
    public OwnedCharacterData? SubtractionHp(int characterId, int subtractValue, bool allowZero) => Change(characterId, c =>
        {
            var p = c.Parameter;
            // Somebody at 0 stays there. Without this return, the lower limit of 1 below would
            // raise him again when allowZero is false.
            if (p.CurrentHP < 1)
                return;
            // From 20 HP, a value of 35 or -35 leads to -15, which becomes 0 if allowZero is set
            // and 1 if not.
            int hp = p.CurrentHP - Math.Abs(subtractValue);
            p.CurrentHP = hp =
                hp >= 1 ? hp
                : allowZero ? 0
                : 1;
            // The limit is the maximum HP divided by the constant: with a constant of 4 and a
            // maximum of 200, the condition comes at 50 HP or less. The 1f keeps the division from
            // being done in whole numbers.
            if (
                1f / GameConstantIntUtility.GetValue1ByKey("RATE_HAVE_NEAR_DEATH") * p.ConfirmedMaxHp() >= hp
                && ConditionUtility.First(ConditionType.Dying) is { } dying
            )
                p.CurrentConditionList.AddOnce(dying);
        });

    /// <summary>
    /// Null can mean that the character is unknown or that he has no such level.
    /// </summary>
    public OwnedCharacterData? AddMpCount(int characterId, int keyValue, int addValue) =>
        Find(characterId) is { } c && c.Parameter.CurrentMpCountList.ContainsKey(keyValue)
            ? AddMpCountOfLevel(c, keyValue, addValue)
            : null;

    /// <summary>
    /// The level must be a key of the list already, as the read throws otherwise; AddMpCount checks
    /// this first.
    /// </summary>
    public OwnedCharacterData AddMpCountOfLevel(OwnedCharacterData data, int level, int addValue)
    {
        var counts = data.Parameter.CurrentMpCountList;
        // With 3 left, 4 added and a maximum of 5, the count ends at 5.
        counts[level] = Math.Min(data.Parameter.ConfirmedMaxMpCount(level), counts[level] + addValue);
        return data;
    }

    /// <summary>
    /// An unknown condition is logged, and the character is still answered, unchanged.
    /// </summary>
    public OwnedCharacterData? AddCondition(int characterId, int addConditionId) => Change(characterId, c =>
        {
            if (MasterManager.GetData<Condition>(addConditionId) is { } condition)
                c.Parameter.CurrentConditionList.AddOnce(condition);
            else
                Log.Error($"OwnedCharacterClient AddCondition Error : condition {addConditionId} not found");
        });

    /// <summary>Removes one entry of the condition, or all.</summary>
    public OwnedCharacterData? RemoveCondition(int charactorId, int removeConditionId, bool duplicationRmove) => Change(charactorId, c =>
        {
            if (duplicationRmove)
                c.Parameter.CurrentConditionList.RemoveAll(x => x.Id == removeConditionId);
            else
                RemoveFirst(c.Parameter.CurrentConditionList, x => x.Id == removeConditionId);
        });

    /// <summary>A gain for good.</summary>
    public OwnedCharacterData? AddParameter(int characterId, ParameterType type, int addValue) => Change(characterId, c =>
        {
            // Level and accuracy count have fields of their own. For other types up to
            // CriticalRate, place gives a reference to the field, so += writes into the parameter
            // itself. A type without such an accessor changes nothing.
            if (type == ParameterType.Level)
                c.Parameter.AddtionalLevel += addValue;
            else if (type == ParameterType.AccuracyCount)
                c.Parameter.AddionalAccuracyCount += addValue;
            else if (type <= ParameterType.CriticalRate && ParameterKind.All.GetValueOrDefault(type)?.Addtional is { } place)
                place(c.Parameter) += addValue;
            // A gain can move the maximum HP, and with it the limit for the Dying condition, so
            // that is judged again.
            ConditionUtility.UpdateDying(c.Parameter);
        });

    /// <summary>
    /// Belongs before a new round of UpdateCorrectionParameter, which can raise a bonus but not
    /// lower it.
    /// </summary>
    public void ResetCorrectionParameter(OwnedCharacterData character)
    {
        var bonus = character.Parameter.CorrectionParameter;
        bonus.Strength = bonus.Vitality = bonus.MagicPower = bonus.Agility = 0;
    }

    /// <summary>
    /// Corrections do not add up; the highest value counts for each field. Strength 3 followed by 5
    /// gives 5, and so does the other order.
    /// </summary>
    public void UpdateCorrectionParameter(OwnedCharacterData character, ParameterCorrection? master)
    {
        if (master is null)
        {
            Log.Error("OwnedCharacterClient UpdateCorrectionParameter Error : master not found");
            return;
        }
        var bonus = character.Parameter.CorrectionParameter;
        (bonus.Strength, bonus.Vitality) = (Math.Max(bonus.Strength, master.Strength), Math.Max(bonus.Vitality, master.Vitality));
        (bonus.MagicPower, bonus.Agility) = (Math.Max(bonus.MagicPower, master.Magic), Math.Max(bonus.Agility, master.Agility));
    }

    /// <summary>
    /// The answer tells that the character exists, not that something changed: a lambda that
    /// returns early gives the same result.
    /// </summary>
    static OwnedCharacterData? Change(int id, Action<OwnedCharacterData> change)
    {
        var character = Find(id);
        if (character != null)
            change(character);
        return character;
    }
}
