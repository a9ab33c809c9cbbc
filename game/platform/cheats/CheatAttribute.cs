namespace Mercavia.Cheats;

/// <summary>
/// Makes a static method a command of the developers' panel. It takes an <see cref="Entity"/>, through which it reaches everything, and then
/// what the developer enters: texts, numbers, switches, members of enumerations, or anything that can be written as JSON.
/// </summary>
/// <param name="path">"Group/Name"</param>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CheatAttribute(string path) : Attribute
{
    public string Path => path;
}
