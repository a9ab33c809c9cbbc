using Mercavia.Engine;

namespace Mercavia;

/// <summary>Shows its object only to players whose account is of certain kinds.</summary>
public sealed class PlatformDependentDisplay : Component
{
    /// <summary>One bit for each part of a <see cref="SocialType"/>'s number.</summary>
    public SocialType Platforms { get; set; }

    protected override void OnStart()
    {
        var account = Context.Instance.Get<IGameService>()!.GetSocialType();
        Object.Active = (account & ~Platforms) == 0;
    }
}
