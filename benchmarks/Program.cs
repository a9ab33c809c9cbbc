// Measured runs: dotnet run -c Release --project benchmarks -- NAME
Console.WriteLine("benchmarks");
