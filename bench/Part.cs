using System.Diagnostics;
using System.Globalization;
using Engine;

namespace Bench;

/// <summary>What all measurements share.</summary>
static class Part
{
    public static HostOptions Options => new() { Seed = 1, IsPlay = true, Painter = () => new Art.Painter(Content.Roots) };

    public static void Print(string name, double value) => Console.WriteLine($"{name} {value.ToString(CultureInfo.InvariantCulture)}");

    public static void PrintMemory(string name = "memory") => Print(name, Process.GetCurrentProcess().WorkingSet64 / 1e6);
}
