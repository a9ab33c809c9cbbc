namespace Mercavia.Services;

/// <summary>Tells the backend's time, in UTC.</summary>
public sealed record GetServerTime : BackendRequest<DateTime>
{
    internal override DateTime Answer(BackendCall call) => call.Now;
}
