/*
 * Makes a new object for each page at every call. What a page remembers in its fields, such as the
 * chosen actor of BattleDebugController or the blur of CommonDebugController, therefore belongs to
 * that one object and isn't shared with the pages of another call.
 */
using Vorn.Battle.AI;
using Vorn.Battle.Damage;

namespace Vorn.Debugs;

/// <summary>All pages, in their order. A new one is a class and a line here.</summary>
static class DebugPages
{
    public static BaseDebugController[] Make() =>
        [
            new CommonDebugController(),
            new BattleDebugController(),
            new FieldDebugController(),
            new DisplayDebugController(),
            new EventDebugController(),
            new SenarioFlagDebugController(),
            new TreasureFlagDebugController(),
            new ItemDebugController(),
            new MemberDebugController(),
            new SkillDebugController(),
            new SaveDebugController(),
            new TextDebugController(),
            new MapPreviewController(),
            new PreviewMainController(),
            new BattleAiPreviewController(),
            new ToolsDebugController(),
        ];
}
