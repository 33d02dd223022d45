namespace Serial.Template.UI.Common;

/// <summary>Screens that only this title has: from the names that code uses to the assets.</summary>
public class ResourceTable
{
    public virtual void SetMenuTable(IDictionary<string, string> baseTable) { }

    public virtual void SetBattleTable(IDictionary<string, string> baseTable) { }

    /// <summary>Only screens for fingers ask.</summary>
    public virtual void SetShopTable(IDictionary<string, string> baseTable) { }

    public virtual void SetBrightnesSpriteTable(IDictionary<string, string> baseTable) { }
}
