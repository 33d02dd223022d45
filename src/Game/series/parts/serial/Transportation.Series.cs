namespace Serial.Template.Map;

partial class Transportation
{
    /// <summary>The small map does not show it.</summary>
    public virtual bool CheckIgnoreGpsMonitoring(int transportationId) => false;
}
