using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Finds where dice are thrown from: a player's panel, or the corner where it belongs while it isn't there.</summary>
public sealed class CalculateDiceStartPoint(Camera camera, IUIManager<LogicAtomWindowGameplay> uiManager)
{
    /// <summary>Panels go round from the lower right corner. Shares of the screen, from the lower left.</summary>
    static readonly Vector2[] Corners = [new(.88f, .08f), new(.12f, .08f), new(.12f, .92f), new(.88f, .92f)];

    /// <param name="id">The player's place.</param>
    public Vector3 GetDiceStartingPointByUIElementID(int id) =>
        uiManager.IsWindowOpened(LogicAtomWindowGameplay.WndGameHud)
        && uiManager.GetWindow(LogicAtomWindowGameplay.WndGameHud).GetElement(EventSource.WndGameHudPlayer, id) is { } panel
            ? new Vector3(panel.Rect.ToWorld((panel.Rect.Min + panel.Rect.Max) / 2), 0)
            : new Vector3(camera.FromShare(Corners[id % Corners.Length]), 0);
}
