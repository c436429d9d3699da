using System.Globalization;
using ContentTool;
using Engine;

CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = Host.Culture;
Content.FindRoots();

var commands = Find.All<ICommand>().OrderBy(c => c.Name, StringComparer.Ordinal).ToList();
if (commands.Find(c => c.Name == args.FirstOrDefault()) is { } command) return command.Run(args[1..]);

Console.WriteLine("dotnet run --project tools/Content -- COMMAND");
foreach (var c in commands) Console.WriteLine($"  {c.Name,-10} {c.About}");
return 2;
