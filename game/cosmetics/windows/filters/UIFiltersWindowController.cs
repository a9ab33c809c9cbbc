namespace Mercavia;

/// <summary>Styles to show and to hide.</summary>
/// <param name="Apply">Gets all of them in their order, with whether they are to be seen.</param>
public sealed record SkinFilters(IReadOnlyList<IFilterData> Filters, Action<IReadOnlyList<(string SkinId, bool IsOn)>>? Apply = null)
    : IWindowRequest<LogicAtomWindowLobby>
{
    /// <summary>How much there is of a style.</summary>
    public Func<string, int>? CountItems { get; init; }

    public LogicAtomWindowLobby Window => LogicAtomWindowLobby.WndFilters;
}

/// <summary>Lets the player choose which styles of a collection he sees. Nothing changes until he applies it.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndFilters)]
public sealed class UIFiltersWindowController(IContext context) : RequestWindow<SkinFilters>(context)
{
    UIFiltersWindowView _view = null!;
    SkinFilters _request = null!;
    bool[] _isOn = [];

    bool IsAllOn => Array.TrueForAll(_isOn, static isOn => isOn);

    protected override void Open(IUIBinder binder, SkinFilters request)
    {
        _request = request;
        _isOn = [.. request.Filters.Select(static filter => filter.IsCurrentlyOn)];
        _view = CreateView<UIFiltersWindowView>(binder, WindowNames.UIFiltersWindowView, GUILayer.TopWindows, WindowId);
        _view.ShowFilters(request.Filters, OnSelectFilter);
        ShowIndication();
    }

    protected override void OnBindAction(IUIBinder binder)
    {
        base.OnBindAction(binder);
        binder.BindAction(EventSource.WndFiltersSetAll, OnSetAll, WindowId);
        binder.BindAction(EventSource.WndFiltersApply, OnApply, WindowId);
    }

    void OnSelectFilter(int index)
    {
        _isOn[index] = !_isOn[index];
        ShowIndication();
    }

    void OnSetAll()
    {
        Array.Fill(_isOn, !IsAllOn);
        ShowIndication();
    }

    void OnApply()
    {
        _request.Apply?.Invoke([.. _request.Filters.Zip(_isOn, static (filter, isOn) => (filter.SkinId, isOn))]);
        Close();
    }

    void ShowIndication()
    {
        _view.ShowIndication(_isOn, IsAllOn);
        if (_request.CountItems is { } count)
            _view.ShowCount(_request.Filters.Zip(_isOn, (filter, isOn) => isOn ? count(filter.SkinId) : 0).Sum());
    }
}
