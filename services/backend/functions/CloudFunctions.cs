using System.Collections.Concurrent;
using System.Reflection;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>
/// Makes a static method a cloud function. It takes the call and, when it wants one, an argument that is read from the request's JSON;
/// what it returns becomes the reply's JSON, null an empty reply. All it does to the store is one transaction, and happens once for each
/// call, however often a client has to ask.
/// </summary>
/// <param name="name">As the game calls it, letter case included.</param>
[AttributeUsage(AttributeTargets.Method)]
sealed class CloudFunctionAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Whether only the device that signed in last may call it.</summary>
    public bool NeedsSession { get; init; } = true;

    /// <summary>Whether its reply opens something, such as an account. It isn't kept then: asked again, the function runs again.</summary>
    public bool IsSecret { get; init; }
}

/// <summary>Ends a cloud function with an error text for the game. Nothing that the function changed remains.</summary>
sealed class FunctionException(string message) : Exception(message);

/// <summary>What a function returns when it is long and always the same, so that it needn't be written anew for each call.</summary>
sealed class Written<T>(T value) : IWritten
    where T : notnull
{
    public string Json { get; } = BackendJson.Write(value);
}

interface IWritten
{
    string Json { get; }
}

/// <summary>All cloud functions, found by their attribute. Each feature keeps its own in a file of its own.</summary>
static class CloudFunctions
{
    static readonly ConcurrentDictionary<string, CloudFunction> Functions = [];

    static CloudFunctions() => Register(typeof(CloudFunctions).Assembly.GetTypes());

    /// <summary>Adds functions that aren't the game's, such as those of tests.</summary>
    public static void Register(params IEnumerable<Type> types)
    {
        foreach (var type in types)
        foreach (
            var method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        )
            if (method.GetCustomAttribute<CloudFunctionAttribute>() is { } attribute)
                if (!Functions.TryAdd(attribute.Name, new CloudFunction(attribute, method)))
                    throw new InvalidOperationException($"There are two cloud functions called {attribute.Name}.");
    }

    public static CloudFunction? Find(string name) => Functions.GetValueOrDefault(name);
}

/// <summary>One cloud function.</summary>
sealed class CloudFunction(CloudFunctionAttribute attribute, MethodInfo method)
{
    readonly Type? _argument = method.GetParameters().ElementAtOrDefault(1)?.ParameterType;

    public bool NeedsSession => attribute.NeedsSession;

    public bool IsSecret => attribute.IsSecret;

    /// <exception cref="JsonException">The argument isn't what the function takes.</exception>
    public object? Run(BackendCall call, JsonElement? argument)
    {
        object?[] arguments =
            _argument == null
                ? [call]
                : [call, (argument ?? throw new JsonException("The argument is missing.")).Deserialize(_argument, BackendJson.Options)];
        return method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
