namespace Mercavia;

/// <summary>What <see cref="LogicAtomWindowGameplay.TextFeedback"/> says, and how.</summary>
/// <param name="Duration">Seconds after which it closes itself.</param>
public sealed record TextFeedbackParameter(IRxLocale Locale, FeedbackData Look, float Duration) : IWindowRequest<LogicAtomWindowGameplay>
{
    public LogicAtomWindowGameplay Window => LogicAtomWindowGameplay.TextFeedback;
}
