namespace Mercavia;

/// <summary>Keeps one booster button up to date and uses the booster when it is pressed. The window says when it makes sense to.</summary>
public sealed class GadgetController
{
    readonly GadgetManager _manager;
    readonly GadgetUses _uses;
    readonly GadgetID _id;
    readonly IGadgetButton _button;
    bool _isShown;
    bool _isEnabled = true;
    float _progress = 1;

    internal GadgetController(GadgetManager manager, GadgetUses uses, GadgetID id, IGadgetButton button)
    {
        (_manager, _uses, _id, _button) = (manager, uses, id, button);
        UpdateStatus();
    }

    /// <summary>The button belongs to this moment of the turn. It starts hidden.</summary>
    public bool IsShownByGameplay
    {
        get => _isShown;
        set
        {
            _isShown = value;
            UpdateStatus();
        }
    }

    /// <summary>The turn allows the booster now.</summary>
    public bool IsEnabledByGameplay
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            UpdateStatus();
        }
    }

    public bool CanUse => IsEnabledByGameplay && IsAvailable;

    bool IsAvailable => _manager.IsGadgetUsageEnabled && _uses.GetSource(_id.Item) != GadgetSource.None;

    /// <param name="progress">How much of the waiting time is left, or over: the button fills with it.</param>
    public void SetCooldown(float progress)
    {
        _progress = progress;
        UpdateStatus();
    }

    /// <summary>Uses the booster. Null when that isn't possible; a player who has used up all is told so.</summary>
    public AppliedGadget? Apply()
    {
        if (_manager.IsGadgetUsageEnabled && _uses.Left <= 0)
        {
            _manager.TellThatNoneAreLeft();
            return null;
        }
        if (!CanUse)
            return null;
        var source = _uses.Use(_id.Item);
        _manager.Refresh();
        return source == GadgetSource.None ? null : new AppliedGadget(_id, source == GadgetSource.Free);
    }

    internal void UpdateStatus()
    {
        bool isShown = IsShownByGameplay && _manager.IsGadgetUsageEnabled;
        _button.ShowGadget(isShown);
        if (!isShown)
            return;
        int quantity = _uses.Free > 0 ? _uses.Free : _uses.CountOwned(_id.Item);
        if (quantity == 0 && _manager.Purchaser.GetPrice(_id.Item) is { } price)
            _button.SetPrice(price);
        else
            _button.SetQuantity(quantity);
        _button.IsInteractive = CanUse;
        _button.ShowTooltip(CanUse && !_manager.IsUnrestricted);
        _button.SetupProgressImage(IsAvailable ? _progress : 1);
    }
}
