using Mercavia.Engine;

namespace Mercavia;

/// <summary>Whom a selector decides for, and what it may look at.</summary>
/// <param name="View">For windows. Rules need none.</param>
public sealed record StrategySeat(Player Player, IBoardManager Board, IMatchView View, TurnType TurnType)
{
    public RulesSettings Rules => Board.RulesConfig.GeneralSettings;

    /// <summary>Chance of this device alone, unless all have to decide alike.</summary>
    public Random Random { get; init; } = World.Current!.Random;

    /// <summary>A card as this match shows it.</summary>
    public Picture PictureOf(CardType card) => Picture.Named(Board.GetCardLook(card).CardIcon);

    /// <summary>What stands on such cells where the player is.</summary>
    public Picture PictureOf(CellType cell) => Landmarks.PictureOf(Board.Map.GetCellById(Player.CurrentCellId)!.CellData.CellSkin, cell);
}
