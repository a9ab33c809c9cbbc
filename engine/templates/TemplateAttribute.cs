namespace Mercavia.Engine;

/// <summary>
/// Names a template. It marks a static method that takes the fresh root object and builds everything below it. A root that lies on a
/// canvas gets a rectangle (the rule); a thing of the board asks for a plain place with <see cref="OnBoard"/>.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class TemplateAttribute(string name) : Attribute
{
    public string Name { get; } = name;

    public bool OnBoard { get; init; }
}
