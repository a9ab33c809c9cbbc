using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>What a gamepad's cursor on a cell is for; hints beside it tell what the buttons do.</summary>
public enum CellInpuHintsGroupType
{
    Undefined = 0,
    Editor = 1,
    CellInfoWindow = 2,
    SelectCellWindow = 3,
}

/// <summary>
/// One cell of the board on the screen: its tile and name, who owns it and what that costs, the marks and lights on it, the places where
/// pawns stand, its building, and the effects that play there.
/// </summary>
public interface ICellView
{
    /// <summary>Who stands here beside the middle.</summary>
    IReadOnlyList<Player> CurrentPlayersArray { get; }

    Vector3 Position { get; set; }

    Transform Transform { get; }

    bool IsBlinking { get; }

    /// <summary>Place in the drawing order. Parts of the cell lie above it, pawns above them.</summary>
    int Order { get; set; }

    /// <summary>What stands on the cell, for those who speak of it elsewhere.</summary>
    Sprite? Portrait { get; }

    /// <summary>Made when it is first asked for; null for a cell without an owner.</summary>
    IBuildingView? BuildingView { get; }

    /// <summary>Which way pawns look that stand here, as a scale.</summary>
    Vector3 LookDirection { get; }

    /// <summary>The lights are out.</summary>
    bool IsBlack { get; }

    /// <summary>Notes where everything stands. Call it when the view has its place.</summary>
    void Initialize();

    /// <param name="positionInWorldSpace">A point of the world.</param>
    bool IsPointOverlap(Vector2 positionInWorldSpace);

    /// <summary>Corners of the cell, measured from its middle: left, near, right, far.</summary>
    Vector3[] GetDimensions();

    void SetParent(SceneObject parent);

    /// <summary>The drawing order of a pawn on each place.</summary>
    int[] GetCharacterOrders();

    /// <summary>Where the places are in the world.</summary>
    Vector3[] GetCharacterPoints();

    /// <summary>The tile gives under a pawn.</summary>
    void AnimatePress();

    void SetWarningGlow();

    void SetHighlighted(bool isHighlighted);

    /// <summary>The ring of gamepad and keyboard.</summary>
    void SetGamepadHighlighted(bool isHighlighted, CellInpuHintsGroupType type, bool immediately);

    void SetBlink(bool doBlink);

    /// <summary>Where in the world signs float that belong to it: its name behind a high building, what raises its rent.</summary>
    IEnumerable<Vector3> Signs { get; }

    /// <summary>Lets a price stand beside it, in place of what multiplies its rent.</summary>
    void MakeRoomForPrice(bool makesRoom);

    /// <summary>There is a blackout on it, as far as it has been shown.</summary>
    bool IsDark { get; }

    void SetBlackAndWhite(bool isBlack);

    /// <summary>Passing the cell brought its player something.</summary>
    void AnimateRewardApplied(CellPassRewardType reward);

    /// <summary>Tells with which sum of the dice one gets here.</summary>
    void ShowDiceNumber(int sum);

    void HideDiceNumber();

    void FreePlayerPosition(Player player);

    /// <summary>The place that a player has, or gets: the middle of an empty cell, else any that is free.</summary>
    int GetFreePlayerIndex(Player player, bool ignoreCenterPoint);

    /// <summary>The cell's name. The text belongs to the view from now on.</summary>
    void SetLabelRxLocale(IRxLocale? locale);

    /// <summary>A player passes the start and gets this sum.</summary>
    void ShowPassEffect(string money);

    /// <summary>The cell is sold: its money flies.</summary>
    void ShowSell(Template? saleEffect);

    void SetBuilding(IBuildingView building);

    /// <summary>Builds before everybody's eyes: first the crate, then floor upon floor, and in the end the rent is stamped on the wall.</summary>
    void BuildUp(int level, PlayerColor playerColor);

    /// <summary>Lets the rent come down onto the wall after some seconds.</summary>
    void StampRent(float delay);

    /// <summary>Takes away what hangs over and before the cell.</summary>
    void HideSigns();

    /// <summary>Dresses the cell in a picture of that name, and in what stands on it.</summary>
    void SetSkin(string skin);

    /// <summary>Shows the changes of a cell of the match, in step with everything else.</summary>
    void SetupAnimations(Cell cell, ITimeline timeline);

    /// <summary>Shows a cell as it is now, without any ado.</summary>
    void UpdateView(Cell cell);

    /// <summary>Shows whose a cell is now, and what that costs, before the news of it have had their turn.</summary>
    void UpdateOwner(Cell cell);

    void HandleFestivalChanged(bool value);

    void HandleMonopolyChanged(bool value);

    /// <summary>Lifts the cell out of the board, or lets it down again.</summary>
    void Extrude(bool isExtrude);

    /// <summary>Who stands in the middle; null when nobody does.</summary>
    Player? GetPlayerInCenterPoint();

    /// <summary>The cell has another owner: the old building goes, his own stands there at the same level.</summary>
    void ReplaceBuilding(PlayerColor playerColor);

    void SetTrapVisible(bool isVisible);

    /// <summary>Plays what a card does, here or in the middle of the screen; null for a card that shows nothing.</summary>
    ICardEffect? CreateCardEffect(CardData card);
}
