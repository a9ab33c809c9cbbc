using Mercavia.Engine;

namespace Mercavia;

/// <summary>The table as it is seated: everybody's pawn and name, and by which rules they play.</summary>
public sealed partial class UIVersus : UIAnimatedWindowView
{
    VersusSeat[] _seats = [];
    SceneObject[] _versusImages = [];
    SceneObject _teamMode = null!,
        _quickGame = null!,
        _noBoosters = null!,
        _betGroup = null!;
    Text _mapName = null!,
        _betValue = null!;

    public void ShowSeat(int slot, RoomPlayerInfo seat, PlayerColor color, ICharacterView character)
    {
        _seats[slot].Show(color, seat.IsBot);
        seat.InitPlayerNameRxLocale(this, _seats[slot].SetPlayerName);
        character.SetParent(_seats[slot].CharacterPlaceholder);
        character.SortingOrder += Object.GetInParents<Canvas>()?.Order ?? 0;
    }

    /// <summary>Partners don't play against each other.</summary>
    public void UpdateGameMode(GameModeSettings mode)
    {
        _versusImages[0].Active = _versusImages[2].Active = !mode.ModeTwoWithTwo;
        _teamMode.Active = mode.ModeTwoWithTwo;
        _quickGame.Active = mode.TimeMode == GameTimeMode.QuickGame;
        _noBoosters.Active = mode.GadgetsMode == GadgetsMode.NoGadgets;
        _betGroup.Active = mode.BetValue > 0;
        _betValue.Content = Formatter.MoneyToShortString(mode.BetValue);
    }

    /// <summary>Leaves out the slots where nobody sits, each with the mark before it.</summary>
    public void UpdateByPlayerIndexes(IReadOnlyCollection<int> slots)
    {
        for (int slot = 0; slot < _seats.Length; slot++)
            if (!slots.Contains(slot))
                _seats[slot].Object.Active = _versusImages[Math.Max(0, slot - 1)].Active = false;
    }

    public void UpdateMapName(IRxLocale? name) => _mapName.Translate(name);
}
