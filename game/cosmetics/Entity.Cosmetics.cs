namespace Mercavia;

public partial class Entity
{
    public virtual DiceSet DiceSet => Context.Get<DiceSet>()!;

    public virtual CharacterSet CharacterSet => Context.Get<CharacterSet>()!;

    public virtual Smile3DCollection Smiles3DSet => Context.Get<Smile3DCollection>()!;

    public virtual BackgroundSet BackgroundSet => Context.Get<BackgroundSet>()!;

    public virtual BuildingsSkinsSet BuildingsSkinsSet => Context.Get<BuildingsSkinsSet>()!;

    public virtual MoneySkinsSet MoneySkinsSet => Context.Get<MoneySkinsSet>()!;

    public virtual BoosterSet BoosterSet => Context.Get<BoosterSet>()!;

    /// <summary>Things that belong to no collection.</summary>
    public virtual ItemDefinitionsSet ItemsSet => Context.Get<ItemDefinitionsSet>()!;

    public virtual CustomItemDefinitionCollection CustomItemDefinitionProvider => Context.Get<CustomItemDefinitionCollection>()!;

    /// <summary>The game's own boards.</summary>
    public virtual MapCollection MapSet => Context.Get<MapCollection>()!;

    /// <summary>Which of his characters this player shows.</summary>
    public virtual IIconIdProvider CharacterIconIdProvider => Context.Get<IIconIdProvider>("CharacterIconIdProvider")!;

    /// <summary>Makes pawns and portraits of what players chose.</summary>
    public virtual ICharactersViewProvider CharactersViewProvider => Context.Get<ICharactersViewProvider>()!;

    public virtual IPlayerAttributeProvider PlayerAttributeProvider => Context.Get<IPlayerAttributeProvider>()!;
}
