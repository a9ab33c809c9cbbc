/*
 * Picks one of five named animations for a jointed figure from the corners of sender and target,
 * and mirrors the figure by a rule on the same corners. StartRotation hands the name to the
 * controller but plays nothing, so it has to come before the controller's Play.
 */
namespace Mercavia;

/// <summary>Which way a jointed figure throws.</summary>
public enum SmileSpineAnimationType
{
    Undefined = 0,
    Horizontal = 1,
    VerticalDown = 2,
    Vertical = 3,
    Diagonal = 4,
    DiagonalDown = 5,
}

/// <summary>Has an animation for each direction between two corners of the screen.</summary>
public sealed class SmileRotatorOnSpine : SmileRotatorMirrorer
{
    public required SpineSmileAnimationController Controller { get; init; }

    public static string NameOf(SmileSpineAnimationType type) =>
        type switch
        {
            SmileSpineAnimationType.Horizontal => "horizontal",
            SmileSpineAnimationType.VerticalDown => "vertical-down",
            SmileSpineAnimationType.Vertical => "vertical",
            SmileSpineAnimationType.Diagonal => "diagonal",
            SmileSpineAnimationType.DiagonalDown => "diagonal-down",
            _ => "",
        };

    public override void StartRotation()
    {
        string name = NameOf(GetAnimationType(Options.SenderType, Options.TargetType));
        MirrorIfNeeded();
        Controller.SetAnimationName(name);
    }

    public override void StopRotation() => Controller.Stop();

    public SmileSpineAnimationType GetAnimationType(PlayerViewPositionType sender, PlayerViewPositionType target)
    {
        // IsTop and IsRight say no to Undefined, so without this check it would pass for the
        // corner at the bottom left.
        if (sender == PlayerViewPositionType.Undefined || target == PlayerViewPositionType.Undefined)
        {
            World.Log.Error($"SmileRotatorOnSpine undefined sender ({sender}) or target ({target}) position");
            return SmileSpineAnimationType.Undefined;
        }
        bool isFromTop = IsTop(sender);
        // From TopLeft to BottomRight both height and side differ, which gives DiagonalDown; from
        // TopLeft to TopRight the height is the same, which gives Horizontal whatever the sides.
        return isFromTop == IsTop(target) ? SmileSpineAnimationType.Horizontal
            : IsRight(sender) == IsRight(target)
                ? isFromTop ? SmileSpineAnimationType.VerticalDown
                    : SmileSpineAnimationType.Vertical
            : isFromTop ? SmileSpineAnimationType.DiagonalDown
            : SmileSpineAnimationType.Diagonal;
    }

    /// <summary>
    /// Goes by corners instead of places in the world: true from TopLeft to BottomLeft, false for
    /// the way back.
    /// </summary>
    protected override bool NeedToMirror() =>
        Options.SenderType == Options.TargetType || IsTop(Options.SenderType) && !IsTop(Options.TargetType);

    static bool IsTop(PlayerViewPositionType corner) => corner is PlayerViewPositionType.TopLeft or PlayerViewPositionType.TopRight;

    static bool IsRight(PlayerViewPositionType corner) => corner is PlayerViewPositionType.BottomRight or PlayerViewPositionType.TopRight;
}
