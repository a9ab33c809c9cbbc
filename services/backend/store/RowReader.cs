/*
 * Turns a reader's current row into a T, from its first column alone or by passing its columns to
 * a constructor. Reflection settles which, once for each T, and the static fields keep the answer
 * for every later row.
 */
using System.Data.Common;
using System.Globalization;
using System.Reflection;

namespace Mercavia.Services;

/// <summary>Makes values of what a statement reads.</summary>
static class RowReader<T>
{
    static readonly ConstructorInvoker? Constructor;
    static readonly Type[] Columns;

    static RowReader()
    {
        var type = Nullable.GetUnderlyingType(typeof(T)) ?? typeof(T);
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(byte[]) || type == typeof(DateTime))
        {
            Columns = [typeof(T)];
            return;
        }
        // Columns are matched to the longest constructor's parameters by position, not by name, so
        // a select must list them in that order.
        var constructor = type.GetConstructors().MaxBy(constructor => constructor.GetParameters().Length)!;
        Constructor = ConstructorInvoker.Create(constructor);
        Columns = [.. constructor.GetParameters().Select(parameter => parameter.ParameterType)];
    }

    public static T Read(DbDataReader row)
    {
        if (Constructor == null)
            return (T)Convert(row.GetValue(0), Columns[0])!;
        var values = new object?[Columns.Length];
        for (var i = 0; i < values.Length; i++)
            values[i] = Convert(row.GetValue(i), Columns[i]);
        return (T)Constructor.Invoke(values.AsSpan());
    }

    static object? Convert(object value, Type column)
    {
        var type = Nullable.GetUnderlyingType(column);
        // A string parameter takes null even when declared non-nullable, since its Type doesn't
        // show that.
        if (value is DBNull)
            return type != null || !column.IsValueType
                ? null
                : throw new InvalidCastException($"A column is null, and {typeof(T).Name} has no place for that.");
        type ??= column;
        // A DateTime passes unchanged, while a long of 1500 becomes 1.5 seconds after the start of
        // 1970. A number too large for its column's type throws OverflowException in ChangeType.
        return type.IsInstanceOfType(value) ? value
            : type == typeof(DateTime) ? DateTimeOffset.FromUnixTimeMilliseconds((long)value).UtcDateTime
            : type.IsEnum ? Enum.ToObject(type, value)
            : System.Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
    }
}
