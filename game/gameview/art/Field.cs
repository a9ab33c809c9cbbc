using SkiaSharp;

namespace Mercavia;

/// <summary>What glitters on the water.</summary>
enum Ripples
{
    Waves,
    Stars,
}

/// <summary>What the middle of the basin shows.</summary>
enum Floor
{
    /// <summary>A compass of painted tiles.</summary>
    Compass,

    /// <summary>A turn of cream in a cup of tea.</summary>
    Cream,
}

/// <summary>The water, sand and light round a board: one of the backgrounds that players collect.</summary>
/// <param name="Item">Skin set and number of the background, as "01/09".</param>
/// <param name="Boats">What crosses the water, in the order of the lanes.</param>
sealed record Field(
    string Item,
    SKColor SeaMiddle,
    SKColor SeaEdge,
    SKColor BasinLight,
    SKColor BasinDark,
    SKColor Ground,
    SKColor Foam,
    IReadOnlyList<string> Boats,
    Ripples Ripples,
    Floor Floor
)
{
    /// <summary>Of the picture of the water, in units of the world.</summary>
    public const float SeaHeight = 22;

    public static IReadOnlyList<Field> All { get; } =
    [
        Parse("01/01", "#2FB9C9 #0C5C8E #7DE3DC #27A9C0 #F7DFAE #E9FFFB", "speedboat ship sailboat"),
        Parse("01/02", "#F58F6C #7A3566 #FFC98A #E2785F #F6D2A4 #FFF0DC", "sailboat ferry canoe"),
        Parse("01/03", "#FF9DBB #B8447E #F6C27A #B9682F #FFF0F6 #FFF7FB", "duck flamingo swan", floor: Floor.Cream),
        Parse("01/04", "#1B6FA8 #072B52 #3FA2CF #0F5688 #CFE0E6 #D5F3FF", "whale ship dolphin"),
        Parse("01/05", "#8FBFC4 #527C8C #C9E4E0 #86B5B8 #EFE9DC #FFFFFF", "canoe duck sailboat"),
        Parse("01/06", "#8DB36A #3F6B3B #C5DC9A #7FA65C #F1E2B8 #F6FFE0", "duck canoe swan"),
        Parse("01/07", "#A58BD6 #55408F #D5C2F2 #9079C4 #EFE3F5 #FBF5FF", "swan sailboat canoe"),
        Parse("01/08", "#C9A56C #7A5330 #EBD3A0 #BF965A #F8EBCB #FFF8E4", "sailboat ship sailboat"),
        Parse("01/09", "#5A4BB8 #1B1748 #8C7BF0 #3B2C92 #6F63A6 #8FF3FF", "sailboat whale ghost", Ripples.Stars),
        Parse("24/01", "#9CC9EA #4C7FB4 #DDF1FF #93BFE4 #FFFFFF #FFFFFF", "sled ship sailboat"),
        Parse("28/01", "#D98A4E #7C3528 #F7C27E #C9703F #F5D9A2 #FFEBC8", "canoe sailboat canoe"),
        Parse("36/01", "#7FC4B4 #2F7C78 #C6EBDD #6DB3A6 #FBE3EA #FFE3EC", "canoe swan duck"),
        Parse("37/01", "#DDB53F #8A6414 #F8E08A #D3A62F #F9EBBE #FFF7D2", "duck canoe sailboat"),
        Parse("38/01", "#1F8C86 #0B2146 #56D8A8 #1B6E86 #9FB6CF #A6FFD8", "ship whale sailboat", Ripples.Stars),
        Parse("39/01", "#8FCBF5 #4D8FD6 #E3F4FF #9BD0F6 #FFFFFF #FFFFFF", "small-airplane parachute dove"),
        Parse("39/02", "#147D84 #06323F #3DB6A6 #0E5D66 #8FB39B #BFF5E2", "dolphin octopus turtle"),
        Parse("40/01", "#C63B4C #641427 #F07A76 #A82740 #F3D08A #FFE4C8", "sailboat ship speedboat", Ripples.Stars),
        Parse("41/01", "#79B65A #34682F #C2DF8C #69A44D #E9D3A0 #F4FFDA", "duck duck swan"),
        Parse("42/01", "#3F8F5E #164533 #86C98C #2F7550 #C7B68A #D9FFDF", "duck canoe turtle"),
        Parse("43/01", "#3A2E78 #0C0A28 #7A5FD0 #2A1F66 #8F86C4 #FFE9A8", "flying-saucer rocket flying-saucer", Ripples.Stars),
        Parse("44/01", "#1FA7D8 #0B4B95 #7BE0F2 #1D93CB #FBE3BF #E6FDFF", "dolphin turtle speedboat"),
        Parse("45/01", "#6F7F98 #2C3850 #AEBBD0 #627289 #D9C6A0 #EEF4FF", "ferry ship sailboat"),
        Parse("46/01", "#2E9FC4 #15507E #8ADCE6 #2B8DB6 #EBD9B4 #E8FBFF", "speedboat speedboat ship"),
        Parse("47/01", "#F2A9B8 #7C7FC6 #FFE2D2 #E79AB0 #FFFFFF #FFFFFF", "small-airplane dove parachute"),
    ];

    /// <summary>The water that a board was made for.</summary>
    public static Field Of(CellSkin board) =>
        All.First(field =>
            field.Item
            == board switch
            {
                CellSkin.Fantasy => "01/09",
                CellSkin.Wonderland => "01/03",
                _ => "01/01",
            }
        );

    /// <param name="colors">Sea in the middle and at the edge, basin in the light and in the dark, ground, foam.</param>
    static Field Parse(string item, string colors, string boats, Ripples ripples = Ripples.Waves, Floor floor = Floor.Compass)
    {
        var c = colors.Split(' ').Select(SKColor.Parse).ToArray();
        return new Field(item, c[0], c[1], c[2], c[3], c[4], c[5], boats.Split(' '), ripples, floor);
    }
}
