namespace Mercavia;

/// <summary>What can be thrown at others. The season lends everybody one.</summary>
public sealed class SmileActivatedManager(IContext context, IDefinitionsCollection<EmojiDefinition> config)
    : ItemManagerActivator<EmojiDefinition>(context, config)
{
    public override bool IsActivated(string? steamId) => steamId == Context.GetCalendar().GetSeasonSmile() || base.IsActivated(steamId);
}

/// <summary>The boards that the player can choose, new ones too.</summary>
public sealed class MapActivatedManager(IContext context, IDefinitionsCollection<MapDefinition> config)
    : DynamicItemManagerActivator<MapDefinition>(context, config);

/// <summary>The boards with which a player can begin one of his own.</summary>
public sealed class MapPresetActivatedManager(IContext context, IDefinitionsCollection<MapPresetDefinition> config)
    : DynamicItemManagerActivator<MapPresetDefinition>(context, config);

public sealed class BackgroundActivatedManager(IContext context, IDefinitionsCollection<BackgroundDefinition> config)
    : ItemManagerActivator<BackgroundDefinition>(context, config);

public sealed class BuildingsSkinsActivatedManager(IContext context, IDefinitionsCollection<BuildingsSkinsDefinition> config)
    : ItemManagerActivator<BuildingsSkinsDefinition>(context, config);

public sealed class MoneySkinsActivatedManager(IContext context, IDefinitionsCollection<MoneySkinsDefinition> config)
    : ItemManagerActivator<MoneySkinsDefinition>(context, config);

/// <summary>The characters, whoever may play them.</summary>
public sealed class CharacterDefinitionProvider(IContext context, IDefinitionsCollection<CharacterDefinition> config)
    : ItemManagerBase<CharacterDefinition>(context, config);

public sealed class BoosterDefinitionsProvider(IContext context, IDefinitionsCollection<BoosterDefinition> config)
    : ItemManagerBase<BoosterDefinition>(context, config);

/// <summary>What belongs to no collection.</summary>
public sealed class ItemDefinitionProvider(IContext context, IDefinitionsCollection<ItemDefinition> config)
    : ItemManagerBase<ItemDefinition>(context, config);
