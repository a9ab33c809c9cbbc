namespace Mercavia;

/// <summary>Keeps one booster button up to date and uses the booster when it is pressed. The window says when it makes sense to.</summary>
public sealed class GadgetController
{
    readonly GadgetManager _manager;
    readonly IGadget _gadget;
    readonly GadgetID _id;
    readonly IGadgetButton _button;
    bool _isShown;
    bool _isEnabled = true;
    float _progress = 1;

    internal GadgetController(GadgetManager manager, IGadget gadget, GadgetID id, IGadgetButton button)
    {
        (_manager, _gadget, _id, _button) = (manager, gadget, id, button);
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

    bool IsAvailable => _gadget.HowCanBeUsed().IsSuccess();

    /// <param name="progress">How much of the waiting time is left, or over: the button fills with it.</param>
    public void SetCooldown(float progress)
    {
        _progress = progress;
        UpdateStatus();
    }

    /// <summary>Uses the booster. Null when that isn't possible; a player who has used up all is told so.</summary>
    public AppliedGadget? Aply()
    {
        if (_gadget.HowCanBeUsed() == GadgetUseResult.ErrorMaxUseExceeded)
        {
            _manager.TellThatNoneAreLeft();
            return null;
        }
        if (!CanUse)
            return null;
        var result = _gadget.TryUse();
        _manager.Refresh();
        return result.IsSuccess() ? new AppliedGadget(_id, result == GadgetUseResult.SuccessFree) : null;
    }

    internal void UpdateStatus()
    {
        bool isShown = IsShownByGameplay && _manager.IsGadgetUsageEnabled;
        _button.ShowGadget(isShown);
        if (!isShown)
            return;
        if (_gadget is { Quantity: 0, Price: { } price })
            _button.SetPrice(price);
        else
            _button.SetQuantity(_gadget.Quantity);
        _button.IsInteractive = CanUse;
        _button.IsSpent = _gadget.HowCanBeUsed() == GadgetUseResult.ErrorMaxUseExceeded;
        _button.ShowTooltip(CanUse && !_manager.IsUnrestricted);
        _button.SetupProgressImage(IsAvailable ? _progress : 1);
    }
}
