/*
 * Names the backend functions for exchanging tickets and for movie tickets; of these only
 * ProcessShowResult is marked as an order.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ExchangeTicketForCurrency => new("ExchangeTicketForCurrency");
    public static CloudScript<MovieTicketsLeft> GetMovieTicketsLeft => new("getMovieTicketsLeft");

    /// <summary>Gives a movie ticket.</summary>
    public static CloudScript<MovieTicketsLeft> ProcessShowResult => new("ProcessShowResult") { IsOrder = true };
}
