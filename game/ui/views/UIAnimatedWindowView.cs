using Mercavia.Engine;

namespace Mercavia;

/// <summary>A view that pops up and shrinks away. Templates hand its window to <see cref="Enter"/>; without that it comes and goes at once.</summary>
public abstract class UIAnimatedWindowView : BaseView
{
    /// <summary>The window has its full size.</summary>
    public event Action? ShowAnimationComplete;

    /// <summary>The window has gone, and the view with it.</summary>
    public event Action? CloseAnimationComplete;

    public override void Show()
    {
        base.Show();
        Get<Entrance>()?.Appear(() => ShowAnimationComplete.Raise(World));
    }

    public override void Close()
    {
        if (Get<Entrance>() is { } entrance)
            entrance.Leave(() =>
            {
                CloseAtOnce();
                CloseAnimationComplete.Raise(World);
            });
        else
            base.Close();
    }

    /// <summary>
    /// Gives the keys to the answer of a box that wants one. Whoever has the mouse in his hand sees it, too: the first Enter presses it.
    /// </summary>
    protected void BeginAt(Selectable answer)
    {
        Object.GetOrAdd<NavigationMap>().First = answer;
        if (!NavigationUtils.IsSteered(World) && !World.Selection.Typing)
            World.Selection.Select(answer.Object);
    }

    /// <summary>Lets the window pop up, while a veil behind it darkens everything else.</summary>
    protected void Enter(Component window, Surface? veil = null)
    {
        var entrance = Object.Add<Entrance>();
        (entrance.Window, entrance.Veil) = (window.Rect, veil);
    }
}
