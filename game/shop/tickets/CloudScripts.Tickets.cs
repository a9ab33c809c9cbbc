namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript ExchangeTicketForCurrency => new("ExchangeTicketForCurrency");
}
