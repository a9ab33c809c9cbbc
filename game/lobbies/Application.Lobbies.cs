/*
 * Registers two lobby services in Context, each with a factory that builds it from that Context.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeBetGroupController() => Context.AddSingle<BetGroupController>(() => new BetGroupController(Context));

    partial void InitializeStartMatchTimerHandler() => Context.AddSingle<StartMatchTimerHandler>(() => new StartMatchTimerHandler(Context));
}
