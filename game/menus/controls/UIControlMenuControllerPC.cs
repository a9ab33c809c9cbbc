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
        UpdatePanels();
        InputModule.GamepadConnectedCountChangeEvent += UpdatePanels;
        AtClose(() => InputModule.GamepadConnectedCountChangeEvent -= UpdatePanels);
        InputModule.StateChangeEvent += OnStateChanged;
        AtClose(() => InputModule.StateChangeEvent -= OnStateChanged);
    }

    void OnStateChanged(InputType input) => UpdatePanels();

    /// <summary>Pads come and go while the window is open.</summary>
    void UpdatePanels()
    {
        _view.RemoveCurrentControlPanels();
        Add(Emoji.ComputerMouse, Locales.GameUI.WindowControlStandartLablelTxt, Standart);
        foreach (var (i, pad) in InputModule.GetControllersInfos().Index())
            if (pad.IsValid)
                Add(Emoji.VideoGame, pad.Name, i);

        void Add(Picture art, Phrase name, int place) =>
            _view
                .CreateControlPanel(art, name, place == (InputModule.IsStandartInput ? Standart : InputModule.GetMainControllerIndex()))
                .ControlButton.Clicked.Add(() =>
                {
                    InputModule.AssociateMasterPlayerWithGamepad(place);
                    UpdatePanels();
                });
    }
}
