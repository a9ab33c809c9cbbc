using System.Numerics;

namespace Mercavia.Engine;

/// <summary>When an action counts as performed.</summary>
public enum Interaction
{
    /// <summary>As the kind of the action has it: a button when it goes down.</summary>
    Usual,
    Release,
    PressAndRelease,

    /// <summary>Pressed and released within <see cref="ActionBinding.TapTime"/>.</summary>
    Tap,

    /// <summary>The second of two taps with at most <see cref="ActionBinding.TapDelay"/> between them.</summary>
    DoubleTap,
}

/// <summary>
/// Ties an action to a control by its path, or to several together: with parts named "up", "down", "left" and "right" it gives a
/// direction; with a part "binding" and others, that control counts while the others are held.
/// </summary>
public sealed class ActionBinding(string path)
{
    /// <summary>In seconds.</summary>
    public const double TapTime = .2,
        TapDelay = .4;

    string? _override;
    Func<ControlReading>? _control;
    bool _found;

    public ActionBinding(params ActionBinding[] parts)
        : this("") => Parts = parts;

    /// <summary>Stored rebindings name the binding by this.</summary>
    public string Id { get; init; } = "";

    /// <summary>The kind of device that it is meant for.</summary>
    public string Group { get; init; } = "";

    /// <summary>What it is to the binding that it is a part of.</summary>
    public string Part { get; init; } = "";

    public Interaction Interaction { get; init; }

    /// <summary>Bounds for both parts of the value; none leaves it as it is.</summary>
    public (float Least, float Most)? Clamp { get; init; }

    public IReadOnlyList<ActionBinding> Parts { get; } = [];

    /// <summary>The control that it was made with.</summary>
    public string Path { get; } = path;

    /// <summary>The control that the player has put in its place, or null.</summary>
    public string? Override
    {
        get => _override;
        set
        {
            _override = value;
            _found = false;
        }
    }

    public string EffectivePath => Override ?? Path;

    /// <summary>What is printed on the control.</summary>
    public string DisplayName =>
        Parts.Count == 0 ? Controls.NameOf(EffectivePath) : string.Join(" + ", Parts.Select(part => part.DisplayName));

    internal ControlReading Read(Controls controls)
    {
        if (Parts.Count > 0)
            return Together(controls);
        if (!_found)
        {
            _control = controls.Find(EffectivePath);
            _found = true;
        }
        var state = _control?.Invoke() ?? default;
        return Clamp is var (least, most)
            ? state with
            {
                Value = Vector2.Clamp(state.Value, new Vector2(least), new Vector2(most)),
            }
            : state;
    }

    ControlReading Together(Controls controls)
    {
        float up = 0,
            down = 0,
            left = 0,
            right = 0;
        var main = default(ControlReading);
        bool held = true,
            directed = false;
        for (int i = 0; i < Parts.Count; i++)
        {
            var state = Parts[i].Read(controls);
            // Several controls may stand for one side; the one pushed farthest counts.
            switch (Parts[i].Part)
            {
                case "binding":
                    main = state;
                    continue;
                case "up":
                    up = Math.Max(up, state.Value.X);
                    break;
                case "down":
                    down = Math.Max(down, state.Value.X);
                    break;
                case "left":
                    left = Math.Max(left, state.Value.X);
                    break;
                case "right":
                    right = Math.Max(right, state.Value.X);
                    break;
                default:
                    held &= state.Down;
                    continue;
            }
            directed = true;
        }
        var direction = new Vector2(right - left, up - down);
        if (directed)
            return ControlReading.Of(direction.Length() > 1 ? Vector2.Normalize(direction) : direction);
        return held ? main : new ControlReading(Vector2.Zero, Released: main.Down || main.Released);
    }
}
