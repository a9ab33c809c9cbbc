/*
 * Names the backend script that TutorialManager.ClaimPrize runs for its rewards.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<IReadOnlyList<Reward>> ClaimTutorialPrize => new("claimTutorialPrize");
}
