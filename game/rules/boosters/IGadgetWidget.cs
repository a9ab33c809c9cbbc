namespace Mercavia;

/// <summary>What a counter beside the booster buttons shows.</summary>
public enum GadgetWidgetType
{
    Gold = 0,

    /// <summary>The boosters left in this match.</summary>
    TotalUsage = 1,
}

/// <summary>A counter in a window with booster buttons. The <see cref="GadgetManager"/> keeps it up to date.</summary>
public interface IGadgetWidget
{
    GadgetWidgetType GadgetType { get; }

    /// <param name="text">The widget's own from now on.</param>
    void SetValueByRxLocale(IRxLocale text);

    void SetValueByText(string text);

    void SetVisible(bool isVisible);
}
