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
var figures = ((IBenchmark)Activator.CreateInstance(chosen)!).Run(args[1..]);
Console.WriteLine(JsonSerializer.Serialize(figures));
return 0;
