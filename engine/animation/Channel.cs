/*
 * Turns the keys of one clip field into writes to a live property. Channel.Bind looks the property
 * up by reflection once and returns a Channel<T> that holds a delegate to its setter, so Show
 * needs no reflection. Key values are converted to the property's type when the channel is made;
 * Show then finds the keys around a time and sets their mix from Blend<T>. One axis of a vector
 * runs as a Channel<float> whose setter changes that part of the whole vector.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>The keys of one field of a clip, tied to the very property that they move.</summary>
abstract class Channel
{
    const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    public abstract void Show(float time);

    /// <summary>
    /// Ties keys to a property of the first of some things that has it, named "Property", "Type.Property" or "Property.X".
    /// Null when none has.
    /// </summary>
    public static Channel? Bind(IEnumerable things, string field, Keyframe[] keys, Assets assets)
    {
        string[] names = field.Split('.');
        foreach (object thing in things)
        {
            // Index of the name that gave the property: 0 for "Angle" or "Scale.X", 1 for
            // "Type.Property". A name after it is an axis.
            int at = 0;
            var property = Find(thing.GetType(), names[0]);
            if (property == null && names.Length > 1 && thing.GetType().Name == names[0])
                property = Find(thing.GetType(), names[at = 1]);
            if (property == null)
                continue;
            if (names.Length == at + 1)
                return (Channel)
                    Activator.CreateInstance(typeof(Channel<>).MakeGenericType(property.PropertyType), thing, property, keys, assets)!;
            int axis = "XYZ".IndexOf(names[at + 1], StringComparison.Ordinal);
            if (property.PropertyType == typeof(Vector3))
                return Axis<Vector3>(thing, property, keys, (ref Vector3 v, float part) => v[axis] = part);
            if (property.PropertyType == typeof(Vector2))
                return Axis<Vector2>(thing, property, keys, (ref Vector2 v, float part) => v[axis] = part);
        }
        return null;
    }

    /// <summary>
    /// Climbs the base types one by one, since a base's private properties don't show from below
    /// and one redeclared with another type would be ambiguous. Properties that lack a getter or
    /// setter are passed over.
    /// </summary>
    static PropertyInfo? Find(Type type, string name)
    {
        for (var t = type; t != null; t = t.BaseType)
            if (t.GetProperty(name, Any | BindingFlags.DeclaredOnly) is { CanRead: true, CanWrite: true } property)
                return property;
        return null;
    }

    delegate void SetPart<T>(ref T whole, float part);

    static Channel<float> Axis<T>(object thing, PropertyInfo property, Keyframe[] keys, SetPart<T> setPart)
    {
        var get = property.GetMethod!.CreateDelegate<Func<T>>(thing);
        var set = property.SetMethod!.CreateDelegate<Action<T>>(thing);
        return new Channel<float>(
            part =>
            {
                // Read anew at each call, so that the other axes keep what other channels or code
                // gave them.
                var whole = get();
                setPart(ref whole, part);
                set(whole);
            },
            keys,
            null
        );
    }
}

sealed class Channel<T> : Channel
{
    readonly Action<T> _set;
    readonly Keyframe[] _keys;
    readonly T[] _values;
    int _last;

    public Channel(object thing, PropertyInfo property, Keyframe[] keys, Assets assets)
        : this(property.SetMethod!.CreateDelegate<Action<T>>(thing), keys, assets) { }

    public Channel(Action<T> set, Keyframe[] keys, Assets? assets)
    {
        _set = set;
        _keys = keys;
        _values = keys.Select(key => (T)Convert(key.Value, assets)!).ToArray();
    }

    public override void Show(float time)
    {
        // Clips mostly go on from where they were.
        if (_keys[_last].Time > time)
            _last = 0;
        // Expects keys in order of time; of several at the same time the last wins.
        while (_last < _keys.Length - 1 && _keys[_last + 1].Time <= time)
            _last++;
        // The value holds up to the first key and from the last one on. Otherwise time lies
        // between two keys of different times, so the share below has a divisor above zero.
        if (_last == _keys.Length - 1 || time <= _keys[_last].Time)
        {
            _set(_values[_last]);
            return;
        }
        var (from, to) = (_keys[_last], _keys[_last + 1]);
        float share = (time - from.Time) / (to.Time - from.Time);
        // A key carries the ease of the stretch that leads to it, not of the one that leaves it.
        _set(Blend<T>.Mix(_values[_last], _values[_last + 1], to.Ease?.Invoke(share) ?? share));
    }

    static object? Convert(object? value, Assets? assets) =>
        value switch
        {
            null or T => value,
            string text when typeof(T) == typeof(SKColor) => SKColor.Parse(text),
            string text when typeof(T).IsEnum => Enum.Parse(typeof(T), text),
            string path when assets != null && typeof(T) == typeof(Sprite) => assets.Load<Sprite>(path),
            float[] { Length: 2 } two when typeof(T) == typeof(Vector2) => new Vector2(two),
            float[] { Length: 3 } three when typeof(T) == typeof(Vector3) => new Vector3(three),
            _ => System.Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture),
        };
}
