namespace Mercavia;

/// <summary>Takes events on their way. Nobody hears whether they arrive.</summary>
public interface IAnalyticsModule
{
    void SendEvent(IAnalyticsEventData eventData);
}

/// <summary>Sends events to the service, if there is one.</summary>
public sealed class AnalyticsModule(IContext context) : Entity(context), IAnalyticsModule
{
    public void SendEvent(IAnalyticsEventData eventData) =>
        Context.Get<IAnalyticsService>()?.SendCustomEvent(eventData.GetEventName(), eventData.GetDataCollection());
}

/// <summary>Forgets all events.</summary>
public sealed class FakeAnalyticsModule : IAnalyticsModule
{
    public void SendEvent(IAnalyticsEventData eventData) { }
}
