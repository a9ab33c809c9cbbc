using Mercavia.Engine;

namespace Mercavia;

/// <summary>How near players can look at a match, and how the camera follows them there. Times are seconds, ways units of the world.</summary>
public sealed class ZoomConfig : Asset
{
    /// <summary>For getting nearer or back, and for the way to another pawn.</summary>
    public float ZoomTimeInSeconds { get; private set; }

    /// <summary>What is seen from near, as a share of the whole.</summary>
    public float ZoomMultiplier { get; private set; }

    /// <summary>From near, what is closer to the camera than this isn't seen.</summary>
    public float ZoomedNearClipPlane { get; private set; }

    /// <summary>A walking pawn goes ahead by this.</summary>
    public float AutofocusDelay { get; private set; }

    /// <summary>Ways longer than this take more time: for each unit the multiplier's.</summary>
    public float AutofocusSlowingDistanceThreshold { get; private set; }

    public float AutofocusSlowingMultiplier { get; private set; }

    /// <summary>The same for walks over more cells than this.</summary>
    public int AutofocusCameraPathCellCountThreshold { get; private set; }

    public float AutofocusCameraPathSlowingMultiplier { get; private set; }
}
