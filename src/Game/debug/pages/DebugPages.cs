using Vorn.Battle.AI;
using Vorn.Battle.Damage;

namespace Vorn.Debugs;

/// <summary>All pages, in their order. A new one is a class and a line here.</summary>
static class DebugPages
{
    public static BaseDebugController[] Make() =>
        [new ToolsDebugController(), new FieldDebugController(), new PreviewMainController(), new BattleAiPreviewController()];
}
