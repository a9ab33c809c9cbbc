/*
 * Builds the feature modules around one shared sender, which decides whether events reach the
 * service or vanish. A caller picks a module, the module wraps the call in an event record, and
 * the sender passes the record on or forgets it. The constructor makes that choice once, so a
 * later change of Config.Analytics doesn't touch modules that exist.
 */
namespace Mercavia;

/// <summary>Takes note of what players do: a module for each feature, and one method for each thing to tell.</summary>
public interface IAnalyticsManager
{
    IBetAnalyticsModule BetModule { get; }

    ISkinAnalyticsModule SkinModule { get; }

    ILootboxAnalyticsModule LootboxModule { get; }

    IEmotionAnalyticsModule EmotionsModule { get; }

    IGadgetAnalyticsModule GadgetModule { get; }

    ILobbyAnalyticModule LobbyModule { get; }

    IGameplayAnalyticsModule GameplayModule { get; }

    IInputAnalyticsModule InputModule { get; }
}

/// <inheritdoc cref="IAnalyticsManager"/>
public sealed class AnalyticsManager : Entity, IAnalyticsManager
{
    public AnalyticsManager(IContext context)
        : base(context)
    {
        IAnalyticsModule sender = Config.Analytics ? new AnalyticsModule(context) : new FakeAnalyticsModule();
        Log.Info("#analytics using " + sender.GetType().Name);
        BetModule = new BetAnalyticsModule(sender);
        // Besides the sender, this module needs the dice and characters, to turn the ids in a seat
        // into skins; it gets the sets that Entity offers at this moment.
        SkinModule = new SkinAnalyticsModule(sender, DiceSet, CharacterSet);
        LootboxModule = new LootboxAnalyticsModule(sender);
        EmotionsModule = new EmotionAnalyticsModule(sender);
        GadgetModule = new GadgetAnalyticsModule(sender, Log);
        LobbyModule = new LobbyAnalyticsModule(sender);
        GameplayModule = new GameplayAnalyticsModule(sender);
        InputModule = new InputAnalyticsModule(sender);
    }

    public IBetAnalyticsModule BetModule { get; }

    public ISkinAnalyticsModule SkinModule { get; }

    public ILootboxAnalyticsModule LootboxModule { get; }

    public IEmotionAnalyticsModule EmotionsModule { get; }

    public IGadgetAnalyticsModule GadgetModule { get; }

    public ILobbyAnalyticModule LobbyModule { get; }

    public IGameplayAnalyticsModule GameplayModule { get; }

    /// <summary>
    /// Hides the InputModule inherited from Entity, whose input changes AnalyticsWatch listens to.
    /// Within this class the plain name means the analytics module.
    /// </summary>
    public new IInputAnalyticsModule InputModule { get; }
}
