using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<string[], Dictionary<string, string>> GetItemsRarities => new("getItemsRarities");
    public static CloudScript<Dictionary<string, SparePiece>> GetSparePieces => new("getSparePieces");
    public static CloudScript<ExchangedItem, Reward> TurnToStardust => new("turnToStardust") { IsOrder = true };
}
