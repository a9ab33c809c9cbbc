namespace Mercavia.Engine;

/// <summary>Lets a window pop up when it shows, and shrink away when it leaves.</summary>
public sealed class Entrance : Component
{
    OpacityGroup _group = null!;

    protected override void OnCreate() => _group = Object.GetOrAdd<OpacityGroup>();

    protected override void OnEnable() => Appear();

    public void Appear()
    {
        Rect.LocalScale = Rect.LocalScale with { X = Pace.WindowFrom, Y = Pace.WindowFrom };
        Rect.ScaleTo(1, Pace.WindowIn).By(Eases.Back).Alone();
        _group.Opacity = 0;
        _group.FadeTo(1, Pace.WindowIn / 2).Alone();
    }

    /// <summary>Goes, and calls when it has gone. Whoever called it hides or destroys the object then.</summary>
    public void Leave(Action? then = null)
    {
        Rect.ScaleTo(Pace.WindowFrom, Pace.WindowOut).By(Eases.In).Alone();
        _group.FadeTo(0, Pace.WindowOut).By(Eases.In).Alone().Then(then);
    }
}
