using Engine;

string? Value(string option) => Array.IndexOf(args, option) is >= 0 and var at ? args.ElementAtOrDefault(at + 1) : null;

return Host.Play(new() { Title = "The Unwritten Shore", StartScene = Value("--show") ?? "scenes/scene_boot/Boot.scene", Record = Value("--record"), Replay = Value("--replay") });
