/*
 * Offers controls for arguments with a fixed set of values: a drop-down for enumerations and a
 * toggle for booleans. Init builds the control and preselects the parameter's default, so it must
 * run before the value is read.
 */
using System.Reflection;
using Mercavia.Engine;

namespace Mercavia.Cheats.Model;

/// <summary>A list of an enumeration's members.</summary>
public sealed class UniversalReflectionEnumArg : Component, IUniversalReflectionArg
{
    public object? Value { get; private set; }

    public void Init(ParameterInfo parameter)
    {
        // Sorted by name, so a position in the list is not the member's number; the value is found
        // again through its name.
        string[] names = [.. Enum.GetNames(parameter.ParameterType).Order(StringComparer.Ordinal)];
        Kit.Label(Object, parameter.Name!).Place(UniversalReflectionInputArg.LabelLeft, 0, 280, UniversalReflectionInputArg.LabelHeight);
        var dropdown = Kit.DropDown(Object, names).Fill(0, UniversalReflectionInputArg.LabelHeight, 0, 0);
        dropdown.Changed.Keep(i => Value = Enum.Parse(parameter.ParameterType, names[i]));
        // A default value is a plain number here.
        string? usual = parameter is { HasDefaultValue: true, DefaultValue: { } value }
            ? Enum.GetName(parameter.ParameterType, value)
            : null;
        // Without a default, or with one that has no name, the search gives -1 and the first name
        // is chosen.
        dropdown.Value = Math.Max(0, Array.IndexOf(names, usual));
        Value = Enum.Parse(parameter.ParameterType, names[dropdown.Value]);
    }
}

/// <summary>A switch.</summary>
public sealed class UniversalReflectionToggleArg : Component, IUniversalReflectionArg
{
    Toggle _toggle = null!;

    public object Value => _toggle.IsOn;

    public void Init(ParameterInfo parameter)
    {
        Kit.Label(Object, parameter.Name!).Aligned(Alignment.Right).Fill(0, 0, 120, 0);
        // Starts on only if the default is true; without a default it is off.
        _toggle = Kit.Toggle(Object, parameter is { HasDefaultValue: true, DefaultValue: true }).At(1, .5f);
    }
}
