using Mercavia.Engine;

namespace Mercavia;

/// <summary>Leads from its button to a page of the web.</summary>
public sealed class SocialMediaButton : Component
{
    public string WebUrl { get; set; } = "";

    protected override void OnCreate() => Object.Get<Button>()!.Clicked.Add(() => Opener.Open(WebUrl));
}
