/*
 * Names the scripts that carry a Report to the backend; neither hands anything back.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<Report, Nothing> AddPlayerReportToQueue => new("addPlayerReportToQueue");
    public static CloudScript<Report, Nothing> SendDiscordReport => new("sendDiscordReport") { IsOrder = true };
}
