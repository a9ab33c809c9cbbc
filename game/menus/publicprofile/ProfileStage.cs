using Mercavia.Engine;

namespace Mercavia;

/// <summary>A player's party on the board that he likes best, with his dice and his emoji. Whatever a pointer rests on says what it is.</summary>
public sealed class ProfileStage : Component
{
    const int Party = 4;

    /// <summary>Of the largest stage; all others are drawn in proportion.</summary>
    const float Width = 1280,
        Height = 746;

    /// <summary>Where pawns stand, from the back, and how large. The first of the party is in the middle.</summary>
    static readonly (int Place, float X, float Y, float Size)[] Places =
    [
        (1, 300, 330, 3),
        (2, 980, 310, 3),
        (3, 1040, 640, 3.4f),
        (0, 640, 580, 5.6f),
    ];

    readonly SelectedCharacterPreview[] _pawns = new SelectedCharacterPreview[Party];
    Surface _ground = null!;
    SelectedDicePreview _dice = null!;
    SelectedSmile3DPreview _emoji = null!;

    public static ProfileStage Add(SceneObject parent, float width, float height)
    {
        var stage = parent.AddRect("Party").Add<ProfileStage>().Sized(width, height);
        stage.Build(width / Width, height / Height);
        return stage;
    }

    void Build(float x, float y)
    {
        _ground = Kit.Surface(Object, null!).Fill();
        // What flies too high isn't seen over the frame.
        var air = Object.AddRect("Air");
        air.Rect.Fill(FramedLook.Frame, FramedLook.Frame, FramedLook.Frame, FramedLook.Frame);
        air.Add<RectClip>();
        foreach (var (place, left, top, size) in Places)
        {
            _pawns[place] = SelectedCharacterPreview.Add(air, size * x).Place(left * x, top * y, 0, 0);
            Explain(_pawns[place], left * x, (top - 16 * size) * y, 64 * size * x);
        }
        _dice = SelectedDicePreview.Add(air, 70 * x).Place(236 * x, 600 * y, 0, 0);
        Explain(_dice, 236 * x, 600 * y, 260 * x);
        _emoji = SelectedSmile3DPreview.Add(air, 680 * x).Place(640 * x, 250 * y, 0, 0);
    }

    void Explain<T>(SelectedSteamItemPreview<T> preview, float x, float y, float size)
        where T : class, IItemDefinition
    {
        var area = Object.AddRect("Hint");
        area.Rect.Place(x - size / 2, y - size / 2, size, size);
        area.Add<HitArea>()
            .Hinted(() =>
                preview.Definition is { } item
                    ? Localization.GetTranslation(item.DescriptionLocaleKey, [.. item.DescriptionLocaleArgs])
                    : ""
            );
    }

    /// <summary>Dresses the stage with what somebody wears, by the ids of the items. Where he has chosen nothing stands what everybody has.</summary>
    /// <param name="first">The pawn in the middle, whose face he has; any for one that isn't in his party.</param>
    /// <returns>The pawn in the middle.</returns>
    public CharacterDefinition Show(
        Entity services,
        IReadOnlyList<string> characters,
        Predicate<CharacterDefinition> first,
        string? dice,
        string? emoji,
        string? background
    )
    {
        var known = characters.Select(id => services.CharacterSet.GetDefinition(id)).OfType<CharacterDefinition>().ToArray();
        CharacterDefinition[] party =
        [
            .. (known.Length > 0 ? known : services.CharacterSet.Definitions).Take(Party).OrderByDescending(pawn => first(pawn)),
        ];
        foreach (var (place, preview) in _pawns.Index())
        {
            preview.Object.Active = place < party.Length;
            if (place < party.Length)
                preview.SetDefinition(party[place]);
        }
        _dice.SetDefinition(services.DiceSet.GetDefinitionOrDefault(dice));
        // There must be somebody to throw it at.
        _emoji.Object.Active = party.Length > 1;
        if (_emoji.Object.Active)
            _emoji.SetDefinition(services.Smiles3DSet.GetDefinitionOrDefault(emoji));
        var ground = services.BackgroundSet.GetDefinitionOrDefault(background);
        _ground.Look = new FramedLook(services.ResourceManager.Load<Sprite>(ground.ProfilePreviewPath)!);
        return party[0];
    }
}
