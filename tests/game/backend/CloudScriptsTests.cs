/*
 * Uses reflection to compare static methods marked with CloudFunctionAttribute against the
 * properties of CloudScripts. Both sides are reduced to a function name and a pair of argument and
 * reply types, with void for none, so that they can be compared directly. A marked method without
 * a property fails the test.
 */
using System.Reflection;
using Mercavia.Services;

namespace Mercavia.Tests.Backend;

public sealed class CloudScriptsTests
{
    /// <summary>A function that the backend lacks has neither argument nor reply.</summary>
    [Fact]
    public void Every_function_takes_and_gives_what_its_call_says()
    {
        // The argument is the second parameter, so a method with one parameter counts as taking
        // none. Two functions of one name would make ToDictionary throw.
        var functions = (
            from type in typeof(BackendService).Assembly.GetTypes()
            from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
            let function = method.GetCustomAttribute<CloudFunctionAttribute>()
            where function != null
            select (
                function.Name,
                Types: (method.GetParameters().ElementAtOrDefault(1)?.ParameterType ?? typeof(void), Unwrap(method.ReturnType))
            )
        ).ToDictionary(function => function.Name, function => function.Types);
        var calls = typeof(CloudScripts)
            .GetProperties()
            .ToDictionary(
                call => (string)((dynamic)call.GetValue(null)!).Name,
                call => (call.Name, Types: Read(call.PropertyType.GetGenericArguments()))
            );
        Assert.Empty(functions.Keys.Except(calls.Keys));
        Assert.All(calls, call =>
        {
            Assert.Equal(call.Key, call.Value.Name, ignoreCase: true);
            Assert.Equal(functions.GetValueOrDefault(call.Key, (typeof(void), typeof(void))), call.Value.Types);
        });
    }

    static Type Unwrap(Type reply) =>
        reply.IsGenericType && reply.GetGenericTypeDefinition() == typeof(Written<>) ? reply.GetGenericArguments()[0] : reply;

    /// <summary>
    /// A single type is the reply: [int] gives (void, int), while [int, Nothing] gives (int, void).
    /// </summary>
    static (Type Argument, Type Reply) Read(Type[] types) =>
        types switch
        {
            [] => (typeof(void), typeof(void)),
            [var reply] => (typeof(void), reply),
            _ => (types[0], types[1] == typeof(Nothing) ? typeof(void) : types[1]),
        };
}
