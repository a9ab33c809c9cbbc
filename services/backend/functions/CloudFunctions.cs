using System.Reflection;
using System.Text.Json;

namespace Mercavia.Services;

/// <summary>
/// Makes a static method a cloud function. It takes the call and, when it wants one, an argument that is read from the request's JSON;
/// what it returns becomes the reply's JSON, null an empty reply.
/// </summary>
/// <param name="name">As the game calls it, letter case included.</param>
[AttributeUsage(AttributeTargets.Method)]
sealed class CloudFunctionAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    /// <summary>Whether only the device that signed in last may call it.</summary>
    public bool NeedsSession { get; init; } = true;
}

/// <summary>Ends a cloud function with an error text for the game. Nothing that the function changed remains.</summary>
sealed class FunctionException(string message) : Exception(message);

/// <summary>All cloud functions, found by their attribute. Each feature keeps its own in a file of its own.</summary>
static class CloudFunctions
{
    static readonly Dictionary<string, CloudFunction> Functions = (
        from type in typeof(CloudFunctions).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        let attribute = method.GetCustomAttribute<CloudFunctionAttribute>()
        where attribute != null
        select (attribute, method)
    ).ToDictionary(found => found.attribute.Name, found => new CloudFunction(found.attribute, found.method));

    public static CloudFunction? Find(string name) => Functions.GetValueOrDefault(name);
}

/// <summary>One cloud function.</summary>
sealed class CloudFunction(CloudFunctionAttribute attribute, MethodInfo method)
{
    readonly Type? _argument = method.GetParameters().ElementAtOrDefault(1)?.ParameterType;

    public bool NeedsSession => attribute.NeedsSession;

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
