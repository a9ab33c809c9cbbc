/*
 * Presses a world's controls under a pointer's limits and keeps what the game logs. TryPress
 * searches Clickable, which holds the active scenes' buttons and toggles that can interact and
 * that a click at their middle would reach, and hands the first match to Press. Lines and Faults
 * fill from the log as soon as the guest exists, so he has to be made before whatever a test wants
 * to read there.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia.Tests.Lobbies;

/// <summary>Somebody who plays the whole game, and presses only what a pointer could reach.</summary>
public sealed class Guest
{
    public Guest(World world)
    {
        World = world;
        world.Log.Written += line =>
        {
            Lines.Add(line.Message);
            if (line.Kind == LogKind.Exception)
                Faults.Add($"{line.Message}\n{line.Stack}");
        };
    }

    public World World { get; }

    /// <summary>What his game logged since he came.</summary>
    public List<string> Lines { get; } = [];

    /// <summary>Exceptions that his game threw, and went on.</summary>
    public List<string> Faults { get; } = [];

    /// <summary>Through which every service is reached.</summary>
    public Entity Game
    {
        get
        {
            // Built inside World.Do at the first read and then kept, so later reads give the same
            // entity.
            if (field == null)
                World.Do(() => field = new Entity(Context.Instance));
            return field!;
        }
    }

    public long Chips => Game.UserResources!.GetSubtractableResource(VirtualCurrency.Chips.ID).Value;

    public bool IsPlaying => Game.StartupManager.GamePlayManager != null;

    /// <summary>He can begin anew.</summary>
    public bool IsInMenu => Clickable.Any(control => IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));

    /// <summary>
    /// Compares the objects themselves, and only while the main menu is visible; a hidden or
    /// missing menu gives false.
    /// </summary>
    public bool IsMenuButton(Selectable control, EventSource source) =>
        Game.LobbyUIManager.GetWindow(LogicAtomWindowLobby.WndMainMenu) is UIMainMenuController { IsVisible: true } menu
        && menu.GetElement(source) == control.Object;

    /// <summary>What nothing lies over.</summary>
    public IReadOnlyList<Selectable> Clickable =>
        [
            .. World
                .Scenes.Top.SelectMany(root => root.GetAllInChildren<Selectable>())
                .Where(control => control is Button or Toggle && control.CanInteract && IsOnTop(control)),
        ];

    bool IsOnTop(Selectable control)
    {
        // Corners 0 and 2 lie opposite each other, so half their sum is the middle. What is hit
        // there may be a child such as a label: it counts as long as the click would go to this
        // control.
        var corners = control.Rect.WorldCorners;
        var pixel = World.Camera.ToScreen(new Vector3((corners[0] + corners[2]) / 2, 0));
        return World.Pointers.HitAt(new(pixel.X, pixel.Y)) is { } hit
            && World.Pointers.TakerOf(hit.Object, PointerKind.Click) == control.Object;
    }

    /// <summary>False while there is no such control.</summary>
    public bool TryPress(Predicate<Selectable> which)
    {
        bool isPressed = false;
        // Search and press share one World.Do, so the control pressed is the one just found
        // reachable.
        World.Do(() =>
        {
            if (Clickable.FirstOrDefault(control => which(control)) is not { } control)
                return;
            Press(control);
            isPressed = true;
        });
        return isPressed;
    }

    /// <summary>
    /// Doesn't ask whether the control can be reached; TryPress does that first. Anything but a
    /// button or a toggle fails at the cast.
    /// </summary>
    public static void Press(Selectable control)
    {
        if (control is Button button)
            button.Click();
        else
            ((Toggle)control).OnSubmit();
    }
}
