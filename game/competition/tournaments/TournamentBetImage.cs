using Mercavia.Engine;

namespace Mercavia;

/// <summary>Pictures of what a tournament costs.</summary>
public interface ITournamentBetImage
{
    /// <summary>Null for a currency without a picture. Letter case doesn't matter.</summary>
    string? GetImageNameByCurrency(string currencyType);
}

public sealed class TournamentBetImage : Asset, ITournamentBetImage
{
    sealed record TournamentBetImageData(string CurrencyType = "", string ImageName = "");

    readonly List<TournamentBetImageData> _data = [];

    public string? GetImageNameByCurrency(string currencyType) =>
        _data.Find(data => data.CurrencyType.Equals(currencyType, StringComparison.OrdinalIgnoreCase))?.ImageName;
}
