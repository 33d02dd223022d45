using Engine;
using Vorn;

string? Value(string option) => Array.IndexOf(args, option) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

Vorn.Management.DataInitializeManager.Beginning = Value("--begin");
var game = UnwrittenShore.Options;
return Host.Play(game with { StartScene = Value("--show") ?? game.StartScene, Record = Value("--record"), Replay = Value("--replay") });
