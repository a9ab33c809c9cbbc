using Mercavia.Engine;

namespace Mercavia;

/// <summary>The focus of keys and pads shows what the mouse shows over a control.</summary>
public sealed class FocusHover : Component, ISelected
{
    void ISelected.OnSelect() => World.Pointers.Send(Object, PointerKind.Enter);

    void ISelected.OnDeselect() => World.Pointers.Send(Object, PointerKind.Leave);
}
