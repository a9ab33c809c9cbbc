namespace Mercavia;

/// <summary>A view with counters of boosters on it.</summary>
public interface IBaseViewWithWidgets
{
    IEnumerable<IGadgetWidget> Widgets { get; }
}

public static class BaseViewWithWidgetsExtension
{
    /// <summary>Has the counters of a view kept up to date.</summary>
    public static void SetupWidgets(this IBaseViewWithWidgets view, GadgetManager gadgetManager)
    {
        foreach (var widget in view.Widgets)
            gadgetManager.SetupWidget(widget);
    }
}
