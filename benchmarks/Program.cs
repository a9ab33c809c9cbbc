using System.Diagnostics;
using System.Reflection;
using System.Text.Json;
using Mercavia.Benchmarks;

// Measured runs: dotnet run -c Release --project benchmarks -- NAME [ARGUMENTS]
// The last line of each is one JSON object with its figures.
var all = Assembly
    .GetExecutingAssembly()
    .GetTypes()
    .Where(type => type.IsAssignableTo(typeof(IBenchmark)) && type.IsClass)
    .ToDictionary(type => type.Name.Replace("Benchmark", "").ToLowerInvariant());
if (args.Length == 0 || !all.TryGetValue(args[0], out var chosen))
{
    Console.Error.WriteLine($"Name one of: {string.Join(", ", all.Keys.Order())}");
    return 1;
}

// The runtime decides at its start how it collects memory.
const string Collection = "DOTNET_gcServer";
if (chosen.IsAssignableTo(typeof(ICrowdBenchmark)) && Environment.GetEnvironmentVariable(Collection) == null)
{
    var server = new ProcessStartInfo(Environment.ProcessPath!, args) { Environment = { [Collection] = "1" } };
    using var process = Process.Start(server)!;
    process.WaitForExit();
    return process.ExitCode;
}
var figures = ((IBenchmark)Activator.CreateInstance(chosen)!).Run(args[1..]);
Console.WriteLine(JsonSerializer.Serialize(figures));
return 0;
