/*
 * Turns written text into a value of the parameter's type. Init remembers the type, suits the
 * field to it and fills in the default; the text is converted anew whenever the value is read, so
 * wrong input throws then and not while typing. Takes tells beforehand whether a type can be
 * entered this way.
 */
using System.ComponentModel;
using System.Globalization;
using System.Reflection;
using Mercavia.Engine;
using Newtonsoft.Json;
using Component = Mercavia.Engine.Component;

namespace Mercavia.Cheats.Model;

/// <summary>A field for all that can be written: numbers, texts, times, or JSON.</summary>
public sealed class UniversalReflectionInputArg : Component, IUniversalReflectionArg
{
    /// <summary>Of the name above the control.</summary>
    internal const float LabelHeight = 30,
        LabelLeft = 8;

    InputField _input = null!;
    Type _argType = typeof(string);

    public object? Value
    {
        get
        {
            var optional = Nullable.GetUnderlyingType(_argType);
            // An empty field is null for int?, but for int it goes to the converter, which refuses
            // it.
            return optional != null && _input.Content.Length == 0 ? null : Convert(_input.Content, optional ?? _argType);
        }
    }

    public void Init(ParameterInfo parameter)
    {
        _argType = parameter.ParameterType;
        Kit.Label(Object, parameter.Name!).Place(LabelLeft, 0, 280, LabelHeight);
        _input = Kit.Field(Object, parameter.Name!).Fill(0, LabelHeight, 0, 0);
        // The type code of a nullable is Object, so the type inside decides the kind of field.
        var number = Nullable.GetUnderlyingType(_argType) ?? _argType;
        // The ranges rely on the order of TypeCode, where the whole numbers stand together,
        // followed by Single, Double and Decimal.
        _input.Kind = Type.GetTypeCode(number) switch
        {
            >= TypeCode.SByte and <= TypeCode.UInt64 => InputKind.Integer,
            >= TypeCode.Single and <= TypeCode.Decimal => InputKind.Decimal,
            _ => InputKind.Text,
        };
        // Written in the invariant culture because Convert reads it so: a half is "0.5"
        // everywhere.
        if (parameter is { HasDefaultValue: true, DefaultValue: { } usual })
            _input.Content = System.Convert.ToString(usual, CultureInfo.InvariantCulture) ?? "";
    }

    /// <summary>Whether such a value can be written.</summary>
    public static bool Takes(Type type) =>
        TypeDescriptor.GetConverter(type).CanConvertFrom(typeof(string))
        || type.IsDefined(typeof(JsonConverterAttribute))
        || Nullable.GetUnderlyingType(type) != null;

    static object? Convert(string text, Type type)
    {
        var converter = TypeDescriptor.GetConverter(type);
        if (converter.CanConvertFrom(typeof(string)))
            return converter.ConvertFromInvariantString(text);
        try
        {
            if (JsonParser.Deserialize(text, type) is { } value)
                return value;
        }
        catch (JsonException)
        {
            // Then it's a plain text.
        }
        // Reached when the text is no JSON or gives null: abc is tried again as "abc" in quotes.
        // An error here is not caught and goes to whoever reads the value.
        return JsonParser.Deserialize(JsonParser.Serialize(text), type);
    }
}
