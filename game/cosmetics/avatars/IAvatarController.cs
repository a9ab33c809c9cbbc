namespace Mercavia;

/// <summary>Fills the widget of one avatar. A screen refreshes it when its data are there, and releases it when it goes.</summary>
public interface IAvatarController
{
    /// <summary>Null where the configuration has no place for it.</summary>
    UIAvatar? UIAvatar { get; }

    void Release();

    void Refresh();

    /// <summary>Refreshes only if there is no picture yet.</summary>
    void VerifyImage();
}

/// <summary>The same for a row of a list, which gets its widget from the list and gives it back.</summary>
public interface IDynamicAvatarController : IAvatarController
{
    void ChangeAvatar(IAvatarConfig config);

    void AssignAvatarHolder(UIAvatar widget);

    void ReleaseAvatar();
}
