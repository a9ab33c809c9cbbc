using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Who of the players before this screen plays with which pad. The one whose turn it is gets his, or the device's main one when he has
/// none; whatever else he takes up becomes his, but for the pads of the others.
/// </summary>
public sealed class PlayersInputAssociation
{
    readonly Dictionary<int, int> _association = new();

    /// <summary>Seats whose players have laid their pads aside.</summary>
    readonly HashSet<int> _withPointer = new();
    readonly InputModule _inputModule;
    readonly INativeInput _nativeInput;
    readonly InputValidator _inputValidator;
    IRoomSettings? _roomSettings;
    (int Slot, int ControllerIndex) _masterPlayerAssociation;
    bool _isRemoteTurn,
        _isOver;

    public PlayersInputAssociation(GameplayEvents events, InputModule inputModule, INativeInput nativeInput, InputValidator inputValidator)
    {
        _inputModule = inputModule;
        _nativeInput = nativeInput;
        _inputValidator = inputValidator;
        Events = events;
        events.GameplayCreated += OnGameplayCreated;
        events.ActivePlayerChanged += OnActivePlayerChanged;
        events.GameEnded += () => _isOver = true;
        events.RoomWasBeenCreated += OnRoomWasBeenCreated;
        events.GameplayReleased += ForgetGuests;
        inputValidator.ControllerConnectionChanged += OnControllerConnectionChanged;
        nativeInput.SwitchToMainPlayer();
    }

    /// <summary>The seats of the room were looked through again.</summary>
    public event Action? RoomAssociationUpdated;

    /// <summary>The seat whose turn it is.</summary>
    public int CurrentActiveSlot { get; private set; }

    /// <summary>The seats before this screen, and what each plays with.</summary>
    public IEnumerable<(int Slot, int ControllerIndex)> ControllersAssociation =>
        _association.Keys.Select(slot => (slot, GetControllerIndexForSlot(slot)));

    /// <summary>Says of a pad that is nobody's whether a new player has taken it up, and not the one who plays here already.</summary>
    public Func<int, bool>? IsForNewPlayer { get; set; }

    /// <summary>Where the seats' turns come from.</summary>
    public GameplayEvents Events { get; }

    /// <summary>The seat that the person before the screen plays now: while others far away have their turn, his own.</summary>
    int SlotHere => _isRemoteTurn ? _masterPlayerAssociation.Slot : CurrentActiveSlot;

    /// <summary>−1 stands for mouse and keyboard.</summary>
    public int GetControllerIndexForSlot(int slotIndex) => _withPointer.Contains(slotIndex) ? -1 : GetPadOf(slotIndex);

    int GetPadOf(int slotIndex)
    {
        if (_association.TryGetValue(slotIndex, out int index) && (index == -1 || _inputValidator.ControllerIsValid(index)))
            return index;
        return _inputValidator.ControllerIsValid(_masterPlayerAssociation.ControllerIndex) ? _masterPlayerAssociation.ControllerIndex : -1;
    }

    /// <summary>Gives the screen to a seat.</summary>
    public void SwitchToSlot(int slotIndex)
    {
        int index = GetControllerIndexForSlot(slotIndex);
        if (index == -1)
        {
            _inputModule.TrySetStandartInput();
            return;
        }
        _nativeInput.SetControllerActive(index);
        _inputModule.TrySetGamepadInput();
    }

    /// <param name="controllerIndex">−1 for mouse and keyboard.</param>
    public void AssociateMasterPlayerWithGamepad(int controllerIndex)
    {
        _masterPlayerAssociation.ControllerIndex = controllerIndex;
        _nativeInput.SetControllerAsMain(controllerIndex);
        Log.Info($"Associating master with gamepad {controllerIndex} masterSlot:{_masterPlayerAssociation.Slot}");
        SetAssociationInternal(_masterPlayerAssociation.Slot, controllerIndex);
    }

    /// <inheritdoc cref="AssociateMasterPlayerWithGamepad"/>
    public void SetAssociation(int slotIndex, int controllerIndex)
    {
        if (slotIndex == _masterPlayerAssociation.Slot)
            AssociateMasterPlayerWithGamepad(controllerIndex);
        else
            SetAssociationInternal(slotIndex, controllerIndex);
    }

    /// <summary>Two change places, and take along what they play with.</summary>
    public void Swap(int slot, int other)
    {
        var (first, second) = (_association.Remove(slot, out int a), _association.Remove(other, out int b));
        if (first)
            _association[other] = a;
        if (second)
            _association[slot] = b;
        (first, second) = (_withPointer.Remove(slot), _withPointer.Remove(other));
        if (first)
            _withPointer.Add(other);
        if (second)
            _withPointer.Add(slot);
    }

    void SetAssociationInternal(int slotIndex, int controllerIndex)
    {
        _association[slotIndex] = controllerIndex;
        _withPointer.Remove(slotIndex);
        SwitchToSlot(CurrentActiveSlot);
    }

    /// <summary>Somebody began to use a device. Whether the one who plays now has changed to it.</summary>
    /// <param name="controllerIndex">−1 for mouse and fingers.</param>
    public bool TakeUp(int controllerIndex)
    {
        int slot = SlotHere;
        if (controllerIndex == -1)
        {
            _withPointer.Add(slot);
            SwitchToSlot(slot);
            return true;
        }
        if (!_inputModule.IsStandartInput && _nativeInput.GetActiveControllerIndex() == controllerIndex)
            return false;
        if (_isOver)
        {
            // All look at the result, and whoever presses first goes on.
            _nativeInput.SetControllerActive(controllerIndex);
            _inputModule.TrySetGamepadInput();
            return false;
        }
        if (GetPadOf(slot) != controllerIndex)
        {
            // Whose own pad has gone is helped by whoever has one.
            bool isHisHere = !_association.TryGetValue(slot, out int own) || own == -1 || _inputValidator.ControllerIsValid(own);
            bool isOthers = isHisHere && _association.Any(seat => seat.Key != slot && seat.Value == controllerIndex);
            if (isOthers || IsForNewPlayer?.Invoke(controllerIndex) == true)
                return false;
            SetAssociation(slot, controllerIndex);
        }
        _withPointer.Remove(slot);
        SwitchToSlot(slot);
        return true;
    }

    public int GetPlayerSlot(Player player) => player.NetPlayer.SlotIndex;

    /// <summary>Whether a seat is that of a guest before this screen.</summary>
    public bool IsMyHotseat(string ownId, RoomPlayerInfo seat) => seat.OwnerId == ownId;

    void OnRoomWasBeenCreated(IRoomSettings room)
    {
        _roomSettings = room;
        _association.Clear();
        _withPointer.Clear();
        _masterPlayerAssociation.Slot = 0;
        _association[0] = _masterPlayerAssociation.ControllerIndex;
        room.RoomPlayersSettings.PlayerPropertiesAdded += _ =>
        {
            // During a match turns decide.
            if (room == _roomSettings && room.GameModeSettings.CurrentRoomState is RoomState.Lobby)
                FindOwnSeat(room);
        };
    }

    void FindOwnSeat(IRoomSettings room)
    {
        if (room.RoomPlayersSettings.GetRoomPlayerInfo(room.MyPlayerId) is { } seat)
        {
            CurrentActiveSlot = seat.SlotIndex;
            AssociateMasterToSlotInCurrentRoom(seat.SlotIndex);
        }
        RoomAssociationUpdated?.Invoke();
    }

    void AssociateMasterToSlotInCurrentRoom(int slotIndex)
    {
        // Until he knew his seat he was believed to have another one. Somebody else's, far away, has no pad here.
        if (_masterPlayerAssociation.Slot != slotIndex)
            _association.Remove(_masterPlayerAssociation.Slot);
        _masterPlayerAssociation.Slot = slotIndex;
        AssociateMasterPlayerWithGamepad(_masterPlayerAssociation.ControllerIndex);
    }

    void OnGameplayCreated(IReadOnlyList<Player> players)
    {
        _isOver = false;
        if (players.FirstOrDefault(static player => player is { IsBot: false, NetPlayer.IsMine: true }) is { } own)
            AssociateMasterToSlotInCurrentRoom(GetPlayerSlot(own));
    }

    void OnActivePlayerChanged(Player player)
    {
        CurrentActiveSlot = GetPlayerSlot(player);
        _isRemoteTurn = !player.IsLocalPerson;
        if (!_isRemoteTurn)
            SwitchToSlot(CurrentActiveSlot);
    }

    /// <summary>A player whose pad is pulled out goes on with what is left, and gets it back when it returns.</summary>
    void OnControllerConnectionChanged(int index, bool connected)
    {
        int slot = SlotHere;
        if (_nativeInput.GetActiveControllerIndex() == index || (_association.TryGetValue(slot, out int own) && own == index))
            SwitchToSlot(slot);
    }

    /// <summary>Leaves the device to its own player: those who sat beside him are gone from the table.</summary>
    public void ForgetGuests()
    {
        _association.Clear();
        _withPointer.Clear();
        _isRemoteTurn = _isOver = false;
        _masterPlayerAssociation.Slot = CurrentActiveSlot = 0;
        _association[0] = _masterPlayerAssociation.ControllerIndex;
        SwitchToSlot(0);
    }

    Log Log => _inputModule.World.Log;
}
