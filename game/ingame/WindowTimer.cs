using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>For windows that nobody has to close.</summary>
static class WindowTimer
{
    /// <summary>Closes a window some seconds from now. A window that was closed before may be open anew by then: it stays.</summary>
    /// <param name="view">Of this opening.</param>
    public static void CloseAfter(this IWindow<LogicAtomWindowGameplay> window, BaseView view, double seconds) =>
        view.StartRoutine(Close(window, seconds));

    static IEnumerator Close(IWindow<LogicAtomWindowGameplay> window, double seconds)
    {
        yield return Wait.Seconds(seconds);
        window.Close();
    }
}
