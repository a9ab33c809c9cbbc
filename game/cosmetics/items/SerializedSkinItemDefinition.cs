using Mercavia.Engine;

namespace Mercavia;

/// <summary>What every collectable of a set has in its collection's file.</summary>
public interface ISerializedSkinItemDefinition
{
    string ItemId { get; }

    /// <summary>Its number in the set, in two digits.</summary>
    string ItemNumber { get; }
}

/// <summary>The same for things that can be free for all.</summary>
public interface ISerializedSkinItemWithAvailableProperty : ISerializedSkinItemDefinition, IItemWithAvaliableProperty;

/// <summary>One collectable in its collection's file. Some are called otherwise on some platforms.</summary>
public class SerializedSkinItemDefinition : ISerializedSkinItemDefinition
{
    /// <summary>The platform on which a world plays.</summary>
    sealed class Platform
    {
        public SocialType SocialType;
    }

    readonly string _itemId = "",
        _itemNumber = "";
    readonly Dictionary<SocialType, string> _overriddenIds = [];

    public string ItemId =>
        _overriddenIds.GetValueOrDefault(World.Current?.Item(static _ => new Platform()).SocialType ?? default, _itemId);

    public string ItemNumber => _itemNumber;

    /// <summary>Tells for all collectables where the game plays. Definitions that were built before keep their ids.</summary>
    public static void SetSocialType(SocialType platform) => World.Current!.Item(static _ => new Platform()).SocialType = platform;
}

/// <summary>One collectable that can be free for all.</summary>
public class SerializedSkinItemWithAvailableProperty : SerializedSkinItemDefinition, ISerializedSkinItemWithAvailableProperty
{
    readonly bool _isAlwaysAvailable = default;

    public bool IsAlwaysAvailable => _isAlwaysAvailable;
}
