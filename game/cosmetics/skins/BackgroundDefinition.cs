using SkiaSharp;

namespace Mercavia;

/// <summary>The water round a board, and the ground of the menus.</summary>
public sealed class BackgroundDefinition(SerializedBackgroundDefinition item, string skin)
    : SkinItemDefinitionActivation(item, skin, "Background", "Background"),
        ISkinItemDefinitionWithMapPreview
{
    /// <summary>Template of what else moves in the menus; may be empty.</summary>
    public string ExtraPrefabName => item.ExtraPrefabName;

    /// <summary>Template of what falls or flies there; may be empty, and "default" goes with the season.</summary>
    public string ParticlesPrefabName => item.ParticlesPrefabName;

    public SKColor BackgroundTextColor => item.BackgroundTextColor;

    public SKColor SecondaryBackgroundTextColor => item.SecondaryBackgroundTextColor;

    public SKColor ThirdBackgroundTextColor => item.ThirdBackgroundTextColor;

    public SKColor ProfileViewTextColor => item.ProfileViewTextColor;

    public string MapPreviewPath => FolderPath + "/Background";

    public string ProfilePreviewPath => FolderPath + "/Profile";

    /// <summary>Template of the ground of a match.</summary>
    public string LocationBackgroundPath => FolderPath + "/Field";

    public string LocationPreviewPath => FolderPath + "/FieldPreview";
}

/// <summary>A background in its collection's file, with the shades of texts that lie on it.</summary>
public sealed class SerializedBackgroundDefinition : SerializedSkinItemWithAvailableProperty
{
    readonly string _extraPrefabName = "",
        _particlesPrefabName = "";
    readonly SKColor _textOnBackgroundColor = SKColors.White,
        _secondaryTextOnBackgrouncColor = SKColors.White;
    readonly SKColor _thirdTextOnBackgroundColor = SKColors.White,
        _profileViewTextColor = SKColors.White;

    public string ExtraPrefabName => _extraPrefabName;

    public string ParticlesPrefabName => _particlesPrefabName;

    public SKColor BackgroundTextColor => _textOnBackgroundColor;

    public SKColor SecondaryBackgroundTextColor => _secondaryTextOnBackgrouncColor;

    public SKColor ThirdBackgroundTextColor => _thirdTextOnBackgroundColor;

    public SKColor ProfileViewTextColor => _profileViewTextColor;
}
