namespace Mercavia.Engine;

/// <summary>
/// Another way to work the interface, such as a gamepad. While it is active, it is called once a frame in place of mouse, fingers and
/// keys, which then do nothing to controls.
/// </summary>
public interface IInputHandler
{
    bool Active { get; }

    void Update();
}
