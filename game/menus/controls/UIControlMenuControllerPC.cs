/*
 * Keeps a list of input devices in step with what is plugged in and in use. Initialize builds the
 * view, fills it once and then listens to InputModule until the window closes. A changed count of
 * gamepads, a changed input or a click on a panel ends in UpdatePanels, which builds the list
 * anew.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Lets the player say what he plays with, when there are several things that he could take.</summary>
[LobbyWindow(LogicAtomWindowLobby.WndControlMenuPC)]
public sealed class UIControlMenuControllerPC(IContext context) : UIWindowCommonController<LogicAtomWindowLobby>(context)
{
    /// <summary>Stands for mouse and keyboard among the gamepads' places.</summary>
    const int Standart = -1;

    UIControlMenuPC _view = null!;

    public override void Initialize(IUIBinder binder, params object?[] args)
    {
        _view = CreateView<UIControlMenuPC>(binder, WindowNames.UIControlMenuPC, GUILayer.ModalDialog, WindowId);
        // No event has come yet, so the first fill is made by hand; it needs _view to be there.
        OnStateChanged(InputModule.CurrentInput);
        InputModule.GamepadConnectedCountChangeEvent += UpdatePanels;
        AtClose(() => InputModule.GamepadConnectedCountChangeEvent -= UpdatePanels);
        InputModule.StateChangeEvent += OnStateChanged;
        AtClose(() => InputModule.StateChangeEvent -= OnStateChanged);
    }

    void OnStateChanged(InputType input)
    {
        UpdatePanels();
        _view.UpdateControlLabel(input);
    }

    /// <summary>Pads come and go while the window is open.</summary>
    void UpdatePanels()
    {
        _view.RemoveCurrentControlPanels();
        Add(Emoji.ComputerMouse, Standart).SetPanelLabelByRxLocale("window_control_standart_lablel_txt");
        // The index is taken before invalid pads are skipped, so it stays the pad's place in
        // InputModule's list: with an invalid pad at 0 and a valid one at 1, the gamepad's panel
        // gets place 1.
        foreach (var (i, pad) in InputModule.GetControllersInfos().Index())
            if (pad.IsValid)
                Add(Emoji.VideoGame, i).SetPanelLabelText(pad.Name);

        ControlMenuPanel Add(Picture art, int place)
        {
            var panel = _view.CreateControlPanel(
                art,
                isChosen: place == (InputModule.IsStandartInput ? Standart : InputModule.GetMainControllerIndex())
            );
            panel.ControlButton.Clicked.Add(() =>
            {
                InputModule.AssociateMasterPlayerWithGamepad(place);
                // The mark is read back from InputModule, and the clicked panel itself is
                // replaced.
                UpdatePanels();
            });
            return panel;
        }
    }
}
