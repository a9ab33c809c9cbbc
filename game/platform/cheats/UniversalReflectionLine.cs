/*
 * Shows one command as a row: title, controls for its arguments, and buttons to run, pin or close
 * it. The static Add comes first, since it creates the parts that the other methods use;
 * Initialize then adds the controls and connects the run button. The methods that take callbacks
 * return the line, so calls can be chained. A press on the run button collects the values and
 * hands them to the stored callback.
 */
using System.Reflection;
using Mercavia.Engine;

namespace Mercavia.Cheats.Model;

/// <summary>A command with a control for each of its arguments, and a button that gives it their values.</summary>
public sealed class UniversalReflectionLine : Component
{
    const float Height = 108,
        ArgWidth = 300;

    /// <summary>
    /// One entry for each parameter, null where there is no control, so that positions match the
    /// command's parameters.
    /// </summary>
    readonly List<IUniversalReflectionArg?> _args = [];
    Text _commandNameText = null!;
    TileButton _activateButton = null!,
        _pinButton = null!,
        _closeButton = null!;
    SceneObject _container = null!;
    string _path = "";
    Action<object?[]>? _onExecute;

    public void Initialize(string path, IEnumerable<ParameterInfo> parameters)
    {
        _path = path;
        _args.Clear();
        _activateButton.Clicked.Set(Execute);
        foreach (var parameter in parameters)
        {
            var arg = Add(parameter.ParameterType);
            arg?.Init(parameter);
            _args.Add(arg);
        }
    }

    /// <summary>None for what nobody can enter; the command gets null.</summary>
    IUniversalReflectionArg? Add(Type type)
    {
        // Enumerations and booleans have controls of their own; any other type must be one that
        // the text field takes.
        if (!type.IsEnum && type != typeof(bool) && !UniversalReflectionInputArg.Takes(type))
            return null;
        var place = _container.AddRect("Argument");
        // 300 by 92: the row's height less twice its padding of 8.
        place.Rect.Size = new(ArgWidth, Height - 16);
        return type.IsEnum ? place.Add<UniversalReflectionEnumArg>()
            : type == typeof(bool) ? place.Add<UniversalReflectionToggleArg>()
            : place.Add<UniversalReflectionInputArg>();
    }

    public void SetTitle(string title) => _commandNameText.Content = title;

    /// <param name="execute">Gets the values in the order of the parameters.</param>
    public UniversalReflectionLine OnExecute(Action<object?[]> execute)
    {
        // Only one callback is kept; a later call replaces it.
        _onExecute = execute;
        return this;
    }

    public UniversalReflectionLine OnPin(Action pin)
    {
        _pinButton.Clicked.Set(pin);
        return this;
    }

    public UniversalReflectionLine OnClose(Action close)
    {
        _closeButton.Clicked.Set(close);
        return this;
    }

    /// <summary>Offers to pin the command, or else to take it away.</summary>
    public UniversalReflectionLine AsPinnable(bool isPinnable)
    {
        (_pinButton.Object.Active, _closeButton.Object.Active) = (isPinnable, !isPinnable);
        return this;
    }

    void Execute()
    {
        // All values are read before the command starts, so one wrong entry keeps it from running
        // at all.
        object?[] values;
        try
        {
            values = [.. _args.Select(arg => arg?.Value)];
        }
        catch
        {
            World.Log.Error($"{"#cheats".Highlight("red", true)} incorrect cheat data for: {_path}");
            // Logged to name the command, then thrown on, so the callback below is not reached.
            throw;
        }
        // Stands outside the try, so that a failure of the command itself is not logged as wrong
        // input.
        _onExecute?.Invoke(values);
    }

    public static UniversalReflectionLine Add(SceneObject parent)
    {
        var root = parent.AddRect("Command");
        root.Rect.Size = new(0, Height);
        var line = root.Add<UniversalReflectionLine>();
        var row = root.Add<RowLayout>();
        (row.Spacing, row.Alignment, row.Padding) = (Space.Small, Alignment.Left, new Padding(Space.Normal, 8));
        line._commandNameText = Kit.Text(root, TextStyle.Strong);
        // The title takes the spare width, which moves the arguments and buttons to the right.
        line._commandNameText.Object.Add<LayoutElement>().FlexibleWidth = 1;
        line._container = root.AddRect("Arguments");
        var args = line._container.Add<RowLayout>();
        (args.Spacing, args.Alignment) = (Space.Small, Alignment.Right);
        line._activateButton = Kit.IconButton(root, Glaze.Sun, Symbol.PlayFill, 62);
        line._pinButton = Kit.IconButton(root, Glaze.Shell, Symbol.CaretUpBold, 62);
        line._closeButton = Kit.IconButton(root, Glaze.Coral, Symbol.XBold, 62);
        // A new line offers to pin; lines in the pinned group are switched to closing afterwards.
        return line.AsPinnable(true);
    }
}
