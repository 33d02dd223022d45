/*
 * Fills one row of play statistics, a caption and a value, for the fact that PlayDataType names.
 * UpdateData is the way in: it sends the type through two parallel switches, NameOf for the
 * caption and ValueOf for the figure, and writes both into the labels. Figures come in three
 * shapes: a number held to a limit from the game constants, a part of a whole, or a percentage. A
 * new fact needs an arm in both switches.
 */
using System.Globalization;
using Engine;
using Serial;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Defaine.UI;
using Vorn.Management;
using Vorn.Map;
using Vorn.Systems;

namespace Vorn.Defaine.UI
{
    /// <summary>What can be told of a game.</summary>
    public enum PlayDataType
    {
        /// <summary>
        /// As the first value this is what an unset property holds; both switches then fall to
        /// their last arm and the labels become empty.
        /// </summary>
        Non,
        BattleCount,
        MonstersKilled,
        SaveCompleteCount,
        AverageEXP,
        AcquisitionTreasureRate,
        ReleaseJobCount,
        LearnedAbilityCount,
    }
}

namespace Vorn.UI
{
    /// <summary>One fact of a game; the template says which.</summary>
    public sealed partial class PlayDataContentController : Component, IMain
    {
        string IMain.Main => nameof(PlayDataType);

        partial Label categoryNameText { get; set; }
        partial Label currentValueText { get; set; }

        public PlayDataType PlayDataType { get; set; }

        static UserDataManager Game => UserDataManager.Instance;

        /// <summary>
        /// Figures are read at the moment of the call. Neither setting PlayDataType nor progress in
        /// the game changes the labels until this runs again.
        /// </summary>
        public void UpdateData()
        {
            categoryNameText.Text = NameOf(PlayDataType);
            currentValueText.Text = ValueOf(PlayDataType);
        }

        static string NameOf(PlayDataType type) =>
            type switch
            {
                PlayDataType.BattleCount => MenuText.Of("GRAND_FATHER_CATEGORY_1"),
                PlayDataType.MonstersKilled => MenuText.Of("GRAND_FATHER_CATEGORY_2"),
                PlayDataType.SaveCompleteCount => MenuText.Of("GRAND_FATHER_CATEGORY_3"),
                PlayDataType.AverageEXP => MenuText.Of("GRAND_FATHER_CATEGORY_4"),
                PlayDataType.AcquisitionTreasureRate => MenuText.Of("GRAND_FATHER_CATEGORY_5"),
                PlayDataType.ReleaseJobCount => MenuText.Of("MENU_STATUS_EARN_JOB_NUMBER"),
                PlayDataType.LearnedAbilityCount => MenuText.Of("MENU_STATUS_EARN_ABILITY_NUMBER"),
                _ => "",
            };

        static string ValueOf(PlayDataType type)
        {
            var jobs = ProviderManager.Instance.JobInfomationProvider;
            return type switch
            {
                PlayDataType.BattleCount => Most(Game.BattleCount, GameConstants.MONOSHIRI_BATTLE_COUNT),
                PlayDataType.MonstersKilled => Most(Game.MonstersKilledCount, GameConstants.MONOSHIRI_DEFEATED_ENEMY),
                PlayDataType.SaveCompleteCount => Most(Game.SaveCompleteCount, GameConstants.MONOSHIRI_SAVE_COUNT),
                PlayDataType.AverageEXP => Most(Game.GetAverageExpInPartyCharacter(), GameConstants.MONOSHIRI_AVERAGE_EXP),
                PlayDataType.AcquisitionTreasureRate => Number(TreasureRate()) + MenuText.Of("MENU_TOP_PERCENT"),
                PlayDataType.ReleaseJobCount => Of(Game.ReleasedJobs.Count, MasterManager.GetList<Job>().Count),
                PlayDataType.LearnedAbilityCount => Of(jobs.GetLearnedAbilityCountInAllCharacter(), jobs.GetLearnedAbilityMaxCount()),
                _ => "",
            };
        }

        static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

        /// <summary>
        /// Shows the smaller of the two: with a limit of 100, a value of 250 is shown as 100 and 40
        /// stays 40. The stored count itself is not changed.
        /// </summary>
        static string Most(int value, [KeyOf("game_constant_int")] string limit) =>
            Number(Math.Min(value, GameConstantIntUtility.GetValue1ByKey(limit)));

        static string Of(int value, int all) => Number(value) + MenuText.Of("MENU_TOP_SLASH") + Number(all);

        /// <summary>In per cent of all that lies in chests or is hidden.</summary>
        static int TreasureRate()
        {
            // Both sums take chests and hidden things together, so the rate weighs each find
            // alike.
            int all = TresureBoxUtility.ChestCount + TresureBoxUtility.HiddenItemCount,
                found = Game.OpenChestCount + TresureBoxUtility.GetOpenHiddenItemCount(false);
            // Multiplied before the whole division, since found / all alone would give 0 until
            // everything is found. 1 of 3 gives 33, and 199 of 200 gives 99, so 100 is not reached
            // by rounding. Without the test for 0, a game with nothing to find would divide by
            // zero.
            return all == 0 ? 0 : found * 100 / all;
        }
    }
}
