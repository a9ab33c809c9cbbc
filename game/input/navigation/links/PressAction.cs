using Mercavia.Engine;

namespace Mercavia;

/// <summary>Presses the control that has the focus, whatever that means to it. What something else covers can't be pressed.</summary>
[LinkAction(NavigationLink.ActionType.ButtonClick)]
public sealed class PressAction(Selectable control) : NavigationAction
{
    public override void Do()
    {
        if (
            ActivityIndicator is { IsActive: true }
            && ActivityIndicator.GetNavMap() is not { IsSurprising: true }
            && World.Selection.Current == control.Object
            && Reach.IsSeen(control)
        )
            World.Selection.Submit();
    }
}
