using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Mercavia.Engine;

/// <summary>
/// Values that change over time, and calls in between: the one format for animators and skeletons. Fields are named from the object
/// that plays the clip: "Opacity", "SpriteRenderer.Color", "Roof/Flag/LocalRotation", "LocalPosition.Y". A clip is written in code or
/// as JSON: {"loop": true, "keys": {"LocalPosition.Y": [[0, 0], [0.2, 26, "outQuad"], [0.4, 0, "inQuad"]]}, "calls": [[0.4, "OnLanded"]]}.
/// </summary>
public sealed class AnimationClip(string name)
{
    readonly List<(string Field, Keyframe[] Keys)> _fields = new();
    readonly List<TimedCall> _calls = new();

    public string Name { get; } = name;

    /// <summary>Seconds of one pass: up to the last key or call, unless it was set.</summary>
    public float Length { get; private set; }

    /// <summary>Whether it begins anew at its end when nobody says otherwise.</summary>
    public bool Loops { get; private set; }

    internal IReadOnlyList<(string Field, Keyframe[] Keys)> Fields => _fields;

    /// <summary>In the order of their times.</summary>
    internal IReadOnlyList<TimedCall> Calls => _calls;

    /// <summary>Leads a field through these values. The keys stand in the order of their times.</summary>
    public AnimationClip Keys(string field, params ReadOnlySpan<Keyframe> keys)
    {
        _fields.Add((field, keys.ToArray()));
        Length = Math.Max(Length, keys[^1].Time);
        return this;
    }

    /// <summary>
    /// Calls a method of a component on the object that plays the clip ("OnLanded"), or below it ("Flag/Wave"). On a skeleton it
    /// raises an event of that name.
    /// </summary>
    public AnimationClip Call(float time, string name, object? argument = null)
    {
        _calls.Insert(_calls.FindLastIndex(call => call.Time <= time) + 1, new TimedCall(time, name, argument));
        Length = Math.Max(Length, time);
        return this;
    }

    public AnimationClip Looping()
    {
        Loops = true;
        return this;
    }

    /// <summary>Sets the length of one pass, to hold the last values for a while.</summary>
    public AnimationClip Lasting(float seconds)
    {
        Length = seconds;
        return this;
    }

    internal static AnimationClip Read(AssetFile file)
    {
        var json = JObject.Parse(file.Text());
        var clip = new AnimationClip(file.Path[(file.Path.LastIndexOf('/') + 1)..]);
        foreach (var (field, keys) in json["keys"] as JObject ?? new JObject())
            clip.Keys(field, keys!.Select(key => new Keyframe((float)key[0]!, Plain(key[1]!), EaseOf(key))).ToArray());
        foreach (var call in json["calls"] ?? new JArray())
            clip.Call((float)call[0]!, (string)call[1]!, call.Count() > 2 ? Plain(call[2]!) : null);
        if (json["length"] is { } length)
            clip.Lasting((float)length);
        return (bool?)json["loop"] == true ? clip.Looping() : clip;

        static object? Plain(JToken value) =>
            value is JArray numbers ? numbers.Select(number => (float)number).ToArray() : ((JValue)value).Value;

        static Ease? EaseOf(JToken key) =>
            key.Count() < 3
                ? null
                : Eases.Named((string)key[2]!)
                    ?? throw new InvalidDataException(string.Create(CultureInfo.InvariantCulture, $"There is no ease \"{key[2]}\"."));
    }
}
