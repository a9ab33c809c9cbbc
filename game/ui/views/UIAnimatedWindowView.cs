using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A view that pops up and shrinks away. Templates build it with <see cref="Frame"/>, or add an <see cref="Entrance"/> themselves;
/// without one the view comes and goes at once.
/// </summary>
public abstract class UIAnimatedWindowView : BaseView
{
    public event Action? ShowAnimationComplete;

    public event Action? CloseAnimationComplete;

    public override void Show()
    {
        base.Show();
        Get<Entrance>()?.Appear(() => ShowAnimationComplete.Raise(World));
    }

    public override void Close()
    {
        if (Get<Entrance>() is not { } entrance)
        {
            base.Close();
            return;
        }
        entrance.Leave(() =>
        {
            var then = CloseAnimationComplete;
            CloseAtOnce();
            then.Raise(World);
        });
    }

    /// <summary>Lets the view pop up with everything on it, while only the window itself grows.</summary>
    protected void Enter(Component window) => Object.Add<Entrance>().Window = window.Rect;
}
