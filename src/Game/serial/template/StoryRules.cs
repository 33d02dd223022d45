using Vorn.Data;
using Vorn.Data.Master;
using Vorn.Defaine;
using Vorn.Management;
using Vorn.Systems.Message;
using Vorn.UI;

namespace Serial.Template.Management;

/// <summary>Some messages speak of keys, others of fingers.</summary>
public class InputTypeMessageData
{
    public virtual string GetMessageId(string messageId) => messageId;
}

/// <summary>What battles announce.</summary>
public class BattleSystemMessageData
{
    public virtual string ConvertMessage(string messageId) =>
        IconTextUtility.GetRepraceIconText(
            string.Concat(MessageParser.Parse(MessageManager.Instance?.GetMessage(messageId) ?? "").Select(c => c.ContentText))
        );
}

/// <summary>Where the party can be taken.</summary>
public class RideStationData
{
    public virtual IEnumerable<RideStationContentData> GetRideStationContents() => [];
}

/// <summary>Mends saved games.</summary>
public class SaveDataCorrectData
{
    public virtual void CorrectThornHaveStatus() { }
}

/// <summary>What has to be found and done for the title's own achievements.</summary>
public class AchievementData
{
    public virtual IEnumerable<int> GetTresureBoxIds() => [];

    public virtual IEnumerable<int> GetScenarioFlags() => [];

    public virtual IEnumerable<int> GetHiddenSummonAbilityIds() => [];

    public virtual IEnumerable<int> GetExcludeHiddenSummonAbilityIds() => [];
}

/// <summary>Enemies that count as one in the bestiary.</summary>
public class EnemyInfomationData
{
    public virtual int GetGroupingId(int id) => id;

    public virtual bool IsCountView(int id) => true;
}

/// <summary>Fights for a stake: who waits for it, and what can be won.</summary>
public partial class ColosseumInfomationData
{
    public virtual int GetRewardItemId(int selectItemContentId) => 0;

    public virtual int GetMonsterId(int selectItemContentId) => 0;
}

/// <summary>An ability drawn by three reels.</summary>
public class SlotInfomationData
{
    public virtual List<SlotDesignPattern> GetFirstReelDesign() => [];

    public virtual List<SlotDesignPattern> GetSecondReelDesign() => [];

    public virtual List<SlotDesignPattern> GetThirdReelDesign() => [];

    public virtual bool IsHitSecondDesignLottery(SlotDesignPattern firstDesignPattern) => false;

    public virtual bool IsHitThirdDesignLottery(SlotDesignPattern firstDesignPattern, SlotDesignPattern secondDesignPattern) => false;

    public virtual Ability? GetHitAbility(SlotDesignPattern firstDesign, SlotDesignPattern secondDesign, SlotDesignPattern thirdDesign) =>
        null;
}
