/*
 * Turns command line options into static settings, then hands control to Host.Play, whose result
 * is the exit code.
 */
using Engine;
using Vorn;

// An option that stands last has no value and counts as absent.
string? Value(string option) => Array.IndexOf(args, option) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

Vorn.Scene.MainGame.FirstFight = Value("--battle");
// With "--battle" alone, the game still gets a beginning.
Vorn.Management.DataInitializeManager.Beginning = Value("--begin")
    ?? (Vorn.Scene.MainGame.FirstFight is null ? null : "saltmouth:1:20-59:1,2,3,4");
string? preview = Value("--preview");
if (preview is "damage" or "minds" or "map")
    VornDebug.DebugUIManager.FirstPage = preview; // pages of the tools; the others are scenes
else
    Vorn.Management.SubSceneManagerPreview.Wanted = preview;
if (args.Contains("--debug") || preview is not null)
    Vorn.Scene.SceneBoot.Overlay = VornDebug.DebugUIManager.Template;
var game = UnwrittenShore.Options;
return Host.Play(game with { StartScene = Value("--show") ?? game.StartScene, Record = Value("--record"), Replay = Value("--replay") });
