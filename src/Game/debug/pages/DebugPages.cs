namespace Vorn.Debugs;

/// <summary>All pages, in their order. A new one is a class and a line here.</summary>
static class DebugPages
{
    public static BaseDebugController[] Make() => [new ToolsDebugController(), new FieldDebugController()];
}
