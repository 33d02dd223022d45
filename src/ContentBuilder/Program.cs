using System.Diagnostics;
using ContentBuilder;

// ContentBuilder FOLDER [ASSETS]: turns FOLDER/content into FOLDER/artifacts/assets, or into the folder ASSETS.
string root = Path.GetFullPath(args.FirstOrDefault() ?? ".");
long start = Stopwatch.GetTimestamp();
var build = new Build(root, Path.GetFullPath(args.ElementAtOrDefault(1) ?? Path.Combine(root, "artifacts", "assets")));
int made = build.Run(Converters.All);
foreach (var problem in build.Problems)
    Console.WriteLine(problem);
if (made > 0)
    Console.WriteLine($"content: {made} of {build.Total} pieces made in {Stopwatch.GetElapsedTime(start).TotalSeconds:0.0} s");
return build.Problems.Any(p => p.Fails) ? 1 : 0;
