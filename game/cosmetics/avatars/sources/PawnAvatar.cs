using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Whoever has chosen no picture has the face of the pawn that he shows. The backend hears of each new one, since friends and rivals see that
/// in their lists.
/// </summary>
public sealed class PawnAvatar : Entity
{
    /// <summary>Seconds, for who steps through his party.</summary>
    const float Delay = .3f;

    Tween? _timer;

    public PawnAvatar(IContext context)
        : base(context)
    {
        CharacterIconIdProvider.Changed += Follow;
        GameService.ExecuteAfterEachLogin(Follow);
    }

    void Follow()
    {
        _timer?.Kill();
        _timer = World.Tweens.Sequence().Call(Delay, Tell);
    }

    void Tell() =>
        AvatarDisplayOptionsProvider.Request(option =>
        {
            if (option == NativeAvatarProvider.Option)
                NativeAvatarProvider.Request(url =>
                {
                    if (url != UserInfo.AvatarName)
                        UserInfo.AvatarName = url;
                });
        });
}
