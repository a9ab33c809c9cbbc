/*
 * Draws the meeting of two league players around the stakes between them. Add builds the whole
 * scene once at fixed coordinates and leaves it searching; after that the lobby only fills it in.
 * ShowSearch and ShowRival are opposites that switch the right-hand side between a waiting plate
 * and the rival with his dice. ShowLeague and ShowPrize fill the middle, and ShowCountdown works
 * the timer below it. Portal and both dice are handed out as properties, and the lobby has to keep
 * the portal in step with the right-hand side itself.
 */
using System.Globalization;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// Two who will play for the stakes between them: the player on the left, and on the right the portal out of which his rival comes.
/// </summary>
public sealed class LeagueDuelView : Component
{
    /// <summary>
    /// Left and Right lie 562 to either side of Middle, so the two halves mirror each other. Foot
    /// is the height at which the piers, the pawn and the portal meet.
    /// </summary>
    const float Left = 398,
        Right = 1522,
        Middle = 960,
        Foot = 706;

    SceneObject _pawn = null!,
        _search = null!,
        _terms = null!,
        _timer = null!;
    Plate _player = null!,
        _rival = null!;
    Surface _emoji = null!;
    Art _chips = null!;
    Text _searchNote = null!,
        _league = null!,
        _stake = null!,
        _prize = null!,
        _seconds = null!;
    UISpriteView _emojiArt = null!;
    /// <summary>
    /// Null until the first ShowPlayer. From then on the same object is given new attributes, so
    /// the pawn is seated once only.
    /// </summary>
    PlayerAttributes? _looks;

    public LeagueLobbyPortalAnimationsController Portal { get; private set; } = null!;

    public SelectedDicePreview Dice { get; private set; } = null!;

    public SelectedDicePreview RivalDice { get; private set; } = null!;

    public void ShowLeague(ILeague league, LocaleKey name)
    {
        _league.Translate(name);
        // The heap grows with the number of digits in the bet: 500 has a logarithm of about 2.7,
        // cut to 2, plus 1 gives picture 3. Max keeps a bet of 0 away from the logarithm, which
        // would be negative infinity, and gives it picture 1. Clamp holds large bets at the last
        // picture there is.
        _chips.Picture = Hoards.Chips(Math.Clamp((int)Math.Log10(Math.Max(1, league.Bet)) + 1, 0, Hoards.Sizes - 1));
        _stake.Content = Formatter.FormatInt(league.Bet);
    }

    /// <summary>
    /// The sum is taken as given and not reckoned from the stake, so it has to be shown again
    /// whenever the prize changes.
    /// </summary>
    public void ShowPrize(int chips) => _prize.Content = Formatter.FormatInt(chips);

    /// <param name="services">Of the lobby.</param>
    /// <param name="emoji">What he throws at others; null for nothing.</param>
    public void ShowPlayer(Entity services, RoomPlayerInfo seat, PlayerColor color, string? emoji)
    {
        _player.Show(services, seat, color);
        _emoji.Object.Active = emoji != null;
        // Repeated calls pass over AddSeat and only change what the pawn wears, so a refresh
        // doesn't put a second pawn on the pier. The services of the first call are the ones that
        // seat him.
        _looks ??= services.PlayerAttributeProvider.AddSeat(_pawn, emoji: _emojiArt.Object);
        _looks.SetAttributes(seat, color, emoji);
    }

    /// <summary>Nobody has come yet.</summary>
    public void ShowSearch(Phrase words)
    {
        _searchNote.Say(words);
        (_search.Active, _rival.Object.Active, RivalDice.Object.Active, _terms.Active) = (true, false, false, false);
        // Without a rival there is nothing to count down to, so the timer goes and its digits
        // return to 00.
        ShowCountdown(false, 0);
    }

    /// <param name="services">Of the lobby.</param>
    /// <param name="isForHonour">Nothing can be won from him.</param>
    public void ShowRival(Entity services, RoomPlayerInfo seat, PlayerColor color, bool isForHonour)
    {
        // The timer is left alone here, unlike in ShowSearch, so that a refresh during the
        // countdown doesn't take it away.
        _terms.Active = isForHonour;
        (_search.Active, _rival.Object.Active, RivalDice.Object.Active) = (false, true, true);
        _rival.Show(services, seat, color);
    }

    public void ShowCountdown(bool isVisible, double seconds)
    {
        _timer.Active = isVisible;
        // The fraction is cut off, not rounded: 4.9 reads 04, and 0.9 already reads 00.
        _seconds.Content = ((int)seconds).ToString("d2", CultureInfo.InvariantCulture);
    }

    public static LeagueDuelView Add(SceneObject parent)
    {
        var view = parent.AddRect("Duel").Add<LeagueDuelView>().Fill();
        var root = view.Object;
        // It begins 400 before Left and is 800 wide, which centres it behind the player's pawn.
        Kit.Surface(root, new GlowLook(SKColors.White.Faint(.5f))).Place(Left - 400, 90, 800, 800).TakesHits = false;
        PierLook.Add(root, Left, Foot, 700);
        view._pawn = root.AddRect("Pawn");
        // A place without size, so the pawn stands on exactly this point and the scale below
        // enlarges him from there.
        view._pawn.Rect.Place(Left, Foot, 0, 0);
        view._pawn.Transform.LocalScale = new Vector3(6.5f, 6.5f, 1);
        view.Dice = SelectedDicePreview.Add(root, 44).Place(Left + 250, Foot + 62);
        view._emoji = Kit.Surface(root, new BubbleLook(36, false, SKColors.White)).Place(Left + 150, 166, 122, 114);
        view._emojiArt = Kit.Art(view._emoji.Object, default, 88).At(.5f, .5f).Object.Add<UISpriteView>();
        PierLook.Add(root, Right, Foot, 700);
        view.Portal = LeagueLobbyPortalAnimationsController.Add(root, Right, Foot);
        view.RivalDice = SelectedDicePreview.Add(root, 44).Place(Right - 250, Foot + 62);
        // Fills the league, chips, stake and prize fields, without which ShowLeague and ShowPrize
        // would fail.
        view.AddStakes(root);
        // The plates keep equal margins on a width of 1920: this one begins at 28, and the rival's
        // ends at 1332 + 560 = 1892.
        view._player = Plate.Add(root, 28);
        view._rival = Plate.Add(root, 1332);
        // Has the very rectangle of the rival's plate, so one takes the place of the other. Move
        // or resize both together.
        view._search = Kit.Surface(root, new PlateLook(Ink.Dark.Faint(.7f), Radius.Panel, SKColors.White.Faint(.3f), 3))
            .Place(1332, 918, Plate.Width, Plate.Height)
            .Object;
        Kit.Spinner(view._search, Emoji.GameDie, 70).At(0, .5f, 30, 4);
        view._searchNote = Kit.Text(view._search, TextStyle.Strong with { Wraps = true }).Toned(SKColors.White).Fill(128, 0, 20, 0);
        // Ends at 826 + 80 = 906, which leaves 12 above the rival's plate at 918.
        view._terms = Kit.Tray(root).Place(1332, 826, Plate.Width, 80).Object;
        Kit.Text(view._terms, TextStyle.Strong with { Wraps = true }, (LocaleKey)"lobby_txt_for_honour")
            .Toned(SKColors.White)
            .Aligned(Alignment.Center)
            .Fill(20, 0, 20, 0);

        // Between the stakes and the button by which he can still turn back.
        view._timer = Kit.Tray(root).Place(Middle - 190, 876, 380, 80).Object;
        var row = view._timer.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.FollowsReading) = (Alignment.Center, Space.Gutter, true);
        Kit.Icon(view._timer, Symbol.TimerFill, 44, SKColors.White);
        Kit.Heading(view._timer, Locales.GameUI.LobbyTxtTimeToStart).Toned(SKColors.White);
        view._seconds = Kit.Text(view._timer, TextStyle.Hero with { Size = 56 }).Toned(Glaze.Sun.Light);
        // Has to stay last: it touches the rival's plate and dice, the terms and the timer, and
        // all of them must exist by now.
        view.ShowSearch(default);
        return view;
    }

    /// <summary>Both stakes lie on a pier of their own.</summary>
    void AddStakes(SceneObject root)
    {
        PierLook.Add(root, Middle, 604, 430);
        _league = Kit.Heading(root).OnWater().Aligned(Alignment.Center).Place(Middle - 300, 112, 600, 50);
        _chips = Kit.Art(root, default, 360).Place(Middle - 180, 316);
        _chips.Shadow = null;
        var versus = Kit.Surface(root, new TileLook(Glaze.Sun, 60, Edge.Large)).Place(Middle - 62, 174, 124, 130).Object;
        Kit.Title(versus, "VS").On(Glaze.Sun).Aligned(Alignment.Center).Fill(4, 0, 4, Edge.Large);
        // Two columns of 170 with 20 at each side make up the width of 380.
        var plate = Kit.Plate(root, .78f).Place(Middle - 190, 744, 380, 122).Object;
        Text AddSum(int i, Phrase name, SKColor tone)
        {
            // Column 0 begins at 20 and column 1 at 190. The name lies above, the sum below it at
            // 50.
            Kit.Label(plate, name).Toned(SKColors.White.Faint(.85f)).Aligned(Alignment.Center).Place(20 + i * 170, 18, 170, 30);
            return Kit.Heading(plate).Toned(tone).Aligned(Alignment.Center).Place(20 + i * 170, 50, 170, 50);
        }
        _stake = AddSum(0, Locales.GameUI.LeaguesBetTitle, SKColors.White);
        _prize = AddSum(1, Locales.GameUI.LeaguesPrizeTitle, Glaze.Sun.Light);
    }

    /// <summary>One of the two, in his colour.</summary>
    sealed class Plate : Component
    {
        /// <summary>
        /// The waiting plate and the tray with the terms are measured by these too.
        /// </summary>
        public const float Width = 560,
            Height = 134;

        Surface _ground = null!;
        Avatar _avatar = null!;
        Text _name = null!,
            _wins = null!;
        Icon _sign = null!;
        UIPlayerInfoPanelAnimator _animator = null!;

        /// <summary>
        /// Can be called again for another seat or colour: everything that depends on either is set
        /// anew.
        /// </summary>
        public void Show(Entity services, RoomPlayerInfo seat, PlayerColor color)
        {
            var glaze = color.Glaze();
            _ground.Look = new TileLook(glaze, Radius.Panel, Edge.Large, Gloss: false, Ornament: .12f);
            _avatar.Glaze = glaze;
            services.ShowPlayer(_avatar, seat, color);
            _name.On(glaze).ShowName(nameof(LeagueDuelView), seat.SlotIndex, seat.DisplayedName);
            _name.LeadToProfile(seat.GameServiceId);
            // A bot has no wins to show, so it is named as one instead.
            _wins.Toned(glaze.Text).Say(seat.IsBot ? Locales.GameUI.LobbyTxtAi : Locales.GameUI.LobbyTxtPlayerStat(seat.ShownWins));
            (_sign.Picture, _sign.Tone) = (color.Sign(), glaze.Text);
            // Comes after the avatar, name and wins have been filled, since those are what the
            // animator holds.
            _animator.StartAnimations();
        }

        public static Plate Add(SceneObject parent, float x)
        {
            // Sea is only the colour to begin with; the first Show puts the seat's own in its
            // place.
            var ground = Kit.Surface(parent, new TileLook(Glaze.Sea)).Place(x, 918, Width, Height);
            var plate = ground.Object.Add<Plate>();
            plate._ground = ground;
            plate._avatar = Kit.Avatar(plate.Object, Glaze.Sea, default, 92);
            plate._avatar.Rect.At(0, .5f, 66, -4, 92, 92, new Vector2(.5f));
            plate._name = Kit.Heading(plate.Object).Place(132, 18, 320, 48);
            plate._name.Tags = false;
            plate._wins = Kit.Text(plate.Object, TextStyle.Strong).Place(133, 68, 320, 34);
            plate._sign = Kit.Icon(plate.Object, default, 48).At(1, .5f, -28, -4);
            // Works on the same three controls that Show fills, not on copies.
            plate._animator = new UIPlayerInfoPanelAnimator
            {
                Avatar = plate._avatar,
                Name = plate._name,
                Wins = plate._wins,
            };
            plate.Object.Add(plate._animator);
            return plate;
        }
    }
}
