using Mercavia.Engine;

namespace Mercavia.Gallery;

/// <summary>What a newcomer sees first.</summary>
static class BootShows
{
    /// <summary>The logo, and the terms after it.</summary>
    [Showcase("boot-terms", At = [1, 4])]
    static void Terms(SceneObject root) => root.Add<AcceptTermsAndPolicySceneBoot>();
}
