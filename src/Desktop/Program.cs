using Engine;
using Vorn;

string? Value(string option) => Array.IndexOf(args, option) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

Vorn.Scene.MainGame.FirstFight = Value("--battle");
Vorn.Management.DataInitializeManager.Beginning = Value("--begin")
    ?? (Vorn.Scene.MainGame.FirstFight is null ? null : "saltmouth:1:20-59:1,2,3,4");
Vorn.Management.SubSceneManagerPreview.Wanted = Value("--preview");
if (args.Contains("--debug") || args.Contains("--preview"))
    Vorn.Scene.SceneBoot.Overlay = VornDebug.DebugUIManager.Template;
var game = UnwrittenShore.Options;
return Host.Play(game with { StartScene = Value("--show") ?? game.StartScene, Record = Value("--record"), Replay = Value("--replay") });
