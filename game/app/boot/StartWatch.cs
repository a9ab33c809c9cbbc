using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Until the menu stands, nobody could tell a failure from a slow start. So whatever nobody caught, and a server that doesn't answer,
/// leads to a dialog that ends the program.
/// </summary>
sealed class StartWatch
{
    readonly World _world;
    string? _failure;

    StartWatch(World world)
    {
        _world = world;
        world.Log.Written += line =>
        {
            // Lines come from any thread, and from the middle of anything.
            if (line.Kind == LogKind.Exception)
                Report(line.Message[(line.Message.IndexOf(": ", StringComparison.Ordinal) + 2)..]);
        };
    }

    /// <summary>Shows the dialog once there are windows.</summary>
    public Action? Tell { get; set; }

    bool IsOn { get; set; }

    public static StartWatch Of(World world) => world.Item(w => new StartWatch(w));

    public void Begin()
    {
        if (IsOn)
            return;
        IsOn = true;
        _world.Routines.Start(Watch());
    }

    public void End() => IsOn = false;

    /// <param name="reason">Told to the player where the game can't yet speak his language.</param>
    public void Report(string reason)
    {
        if (IsOn)
            _failure ??= reason;
    }

    System.Collections.IEnumerator Watch()
    {
        yield return Wait.Until(() => _failure != null || !IsOn);
        if (_failure is not { } failure)
            yield break;
        IsOn = false;
        try
        {
            if (Tell != null)
            {
                Tell();
                yield break;
            }
        }
        catch (Exception e)
        {
            _world.Log.Exception(e);
        }
        new Template("StartFailure", root =>
        {
            root.Add<Canvas>().Layer = DrawingLayers.All[^1];
            Kit.Sea(root);
            Kit.Dialog(root, Emoji.ElectricPlug, Locales.GameUI.LoadingTxtErrorHeader, failure)
                .Answer(Glaze.Sun, Locales.GameUI.GuiBtnOk)
                .Clicked.Add(_world.Quit);
        }).Instantiate(_world);
    }
}
