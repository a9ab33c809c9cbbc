/*
 * Registers the calendar service in the application's context, has the greetings begin whenever it
 * reports a new day, and gives entities a shortcut to it.
 */
using Mercavia.Services;

namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeGameDays() =>
        Context.AddSingle<IGameDays>(() =>
        {
            var days = new GameDays(Context);
            days.Began += period =>
            {
                if (period == Period.Day)
                    _greetings?.Begin();
            };
            return days;
        });
}

public partial class Entity
{
    public virtual IGameDays GameDays => Context.Get<IGameDays>()!;
}
