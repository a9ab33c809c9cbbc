using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>For windows that nobody has to close.</summary>
static class WindowTimer
{
    /// <summary>Closes a window some seconds from now. One that was closed before may be open anew by then: it stays.</summary>
    /// <param name="view">Of this opening.</param>
    public static void CloseAfter<TWindow>(
        this IWindow<TWindow> window,
        BaseView view,
        double seconds,
        WindowResult result = WindowResult.Undefined
    )
        where TWindow : struct, Enum
    {
        view.StartRoutine(Close());

        IEnumerator Close()
        {
            yield return Wait.Seconds(seconds);
            window.Close(result);
        }
    }
}
