using Mercavia.Engine;

namespace Mercavia;

/// <summary>Something that can be hidden in its place.</summary>
public interface IObjectView
{
    bool IsVisible { get; set; }
}

/// <summary>A tile from which the player chooses what he wears. What is still packed has a button to unpack it.</summary>
public sealed class ItemView : CollectionItemView, IObjectView
{
    TileButton _activateButton = null!;

    public bool IsVisible
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    bool IsDeactivated => CachedData?.Status == ItemStatus.Deactivated;

    public override void UpdateState()
    {
        base.UpdateState();
        if (CachedData.Status == ItemStatus.Selected)
            Tile.Mark = ItemMark.InUse;
        _activateButton.Object.Active = IsDeactivated;
    }

    public override void ToggleInfoView(bool value)
    {
        base.ToggleInfoView(value);
        _activateButton?.Object.Active = IsDeactivated && !value;
    }

    public void BindMainSource(IUIBinder binder, EventSource eventSource, string definitionId) =>
        BindButtonSource(binder, eventSource, definitionId, Tile);

    /// <param name="activate">On the button of what is packed.</param>
    public static ItemView Add(SceneObject parent, Phrase activate)
    {
        var view = parent.AddRect("Item").Add<ItemView>();
        view.Rect.Size = new(146, 150);
        view.Build();
        view._activateButton = Kit.Button(view.Tile.Face, Glaze.Leaf, activate).At(.5f, 1, 0, 6, 124, 48);
        view._activateButton.Clicked.Keep(view.Tile.Click);
        (view._activateButton.Object.Active, view._activateButton.TakesFocus) = (false, false);
        return view;
    }
}
