using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads parts of templates, which are no services, to the input of their world. It is empty where nobody registered any.</summary>
public sealed class InputProvider
{
    InputProvider() { }

    public static InputProvider Of(World world) => world.Item(static _ => new InputProvider());

    /// <summary>Null in a world without pads: an editor's preview, a picture.</summary>
    public IInputModule? InputModule { get; private set; }

    public IUILayersNavigationController? LayersNavigationController { get; private set; }

    /// <summary>The cursor of the board that is shown, if any.</summary>
    public NavigationBoard? CurrentBoard { get; private set; }

    public bool CurentNavigationBoardIsActive => CurrentBoard is { IsActive: true };

    public void InitializeInputModule(IInputModule module) => InputModule = module;

    public void InitializeLayersNavigationController(IUILayersNavigationController controller) => LayersNavigationController = controller;

    /// <summary>A board registers itself, and takes itself back with null when it goes.</summary>
    public void SetCurentNavigationBoard(NavigationBoard? board) => CurrentBoard = board;

    public Vector2 GetGamepadCursorPosition()
    {
        if (CurrentBoard != null)
            return CurrentBoard.GetCursorPosition();
        World.Current?.Log.Error("NavigationBoard is not initialize!");
        return Vector2.Zero;
    }

    /// <summary>Goes on in the direction of the last step, over a cell that can't be chosen.</summary>
    public void MoveNextCursorPosition() => CurrentBoard?.MoveNextCursorPosition();

    /// <summary>−1 without a board.</summary>
    public int GetCurentTileCursorId() => CurrentBoard?.CurentTileId ?? -1;
}
