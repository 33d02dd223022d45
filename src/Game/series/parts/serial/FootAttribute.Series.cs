/*
 * Does nothing by default; the ref parameter lets overrides replace the model.
 */
using Vorn.Map;

namespace Serial.Template.Map;

partial class FootAttribute
{
    public virtual void SetupEncountData(ref MapModel mapModel) { }
}
