namespace Mercavia;

/// <summary>Asks the platform whether its user may play with others.</summary>
public interface IMultiplayerPermissionsValidator
{
    /// <summary>One of the callbacks runs, once.</summary>
    void Validate(Action? onSuccess, Action? onFailure);
}

/// <summary>A desktop forbids nobody.</summary>
public sealed class NullMultiplayerPermissionsValidator : IMultiplayerPermissionsValidator
{
    public void Validate(Action? onSuccess, Action? onFailure) => onSuccess?.Invoke();
}
