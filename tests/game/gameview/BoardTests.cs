/*
 * Plays a match on a real board view and checks what the screen shows: the ring of cells, pawns
 * sharing a cell, rents, buildings, traps and shields. The constructor starts the match, registers
 * the pictures and factories and binds a MapView to the board's map, so the tests begin with a
 * finished board. Tests then change the model, for example through Own, or call the view directly,
 * and let time pass with Wait, because many changes are shown later through the timeline or an
 * animation. Cells are addressed by their number on the ring.
 */
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Tests.Match;

namespace Mercavia.Tests.GameView;

/// <summary>The board of a match of bots, on a screen.</summary>
public sealed class BoardTests : IDisposable
{
    readonly TestMatch _match = new();
    readonly Timeline _timeline;
    readonly MapView _view;

    public BoardTests()
    {
        // The first player is a human on this device.
        _match.Room.RoomPlayersSettings.SetPlayerProperties(0, new RoomPlayerInfo { Id = "1001", OwnerId = _match.Room.MyPlayerId });
        // Emptied before Start, so that the match begins without these rules; the tests rely on
        // fixed cell numbers.
        _match.Rules.MapModifyRules = [];
        _match.Start();
        var world = _match.Game.World;
        // Locals are needed because a lambda can't assign readonly fields, even within the
        // constructor.
        Timeline timeline = null!;
        MapView view = null!;
        _match.Do(() =>
        {
            _match.Game.Context.AddSingle<IResourceManager>(() => new ResourceManager(world));
            _match.Game.Context.AddSingle<ICellViewCompositeProvider>(() => world.Assets.Load<CellsConfigsCatalog>("CellsCatalog")!);
            BoardPictures.AddTo(world);
            world.Templates.AddFrom(typeof(BoardPictures).Assembly);
            var root = new SceneObject(world, "Match");
            timeline = root.AddChild("Timeline").Add<Timeline>();
            var buildings = new BuildingFactory(
                _match.Game.Context,
                world.Assets.Load<BuildingsDecorationsConfig>("BuildingsDecorations")!
            );
            // The building factory goes in as a delegate, so cells ask for their buildings without
            // knowing where they come from.
            view = new MapView(new CellViewFactory(_match.Game.Context, buildings.CreateBuilding), timeline);
            view.Initialize(_match.Board.Map, new CameraService(world, world.Assets.Load<CameraConfig>("CameraConfig")!), root);
        });
        (_timeline, _view) = (timeline, view);
    }

    public void Dispose() => _match.Dispose();

    CellView this[int cell] => (CellView)_view.GetCellViewById(cell);

    /// <summary>A part of a cell by the name of its object.</summary>
    T Part<T>(int cell, string name)
        where T : Component => this[cell].Object.Find(name)!.GetInChildren<T>(alsoHidden: true)!;

    /// <summary>
    /// Changes only the board's model. The view follows by way of the timeline, so a test that
    /// looks at the screen has to wait first.
    /// </summary>
    void Own(int cell, int level, Player? owner) => _match.Do(() => _match.Board.SetCellLevelAndOwner(cell, level, owner));

    /// <summary>
    /// A step counts as a tenth of a second, and one more is added so that the time has surely
    /// passed: .5 gives 6 steps.
    /// </summary>
    void Wait(double seconds) => _match.Game.Step((int)(seconds * 10) + 1);

    [Fact]
    public void A_board_closes_its_ring_and_is_hit_where_it_is_seen()
    {
        Assert.Equal(32, _view.CellsViewIds.Length);
        // The last cell ends where the first begins.
        Vector3 Corner(int cell, int corner) =>
            new(this[cell].Transform.ToWorld(new(this[cell].GetDimensions()[corner].X, this[cell].GetDimensions()[corner].Y)), 0);
        // The last cell may touch the first with either of two corners, so both are tried.
        Assert.True(Vector3.Distance(Corner(31, 1), Corner(0, 2)) < .01f || Vector3.Distance(Corner(31, 0), Corner(0, 2)) < .01f);
        Assert.Equal(18.6f, _view.MapSize.X, .01f);
        foreach (int cell in _view.CellsViewIds)
        {
            var middle = this[cell].Transform.Position;
            // The middle of a cell must hit that cell and no other, or a touch would be ambiguous.
            Assert.Equal([cell], _view.CellsViewIds.Where(id => this[id].IsPointOverlap(new Vector2(middle.X, middle.Y))));
        }
        // The answer comes in the order of the board, not of the question, and the unknown 99 is
        // left out; asking for a single unknown cell throws instead.
        Assert.Equal([2, 5], _view.GetCellsByIds([5, 2, 99]).Select(view => _view.CellsViewIds.First(id => this[id] == view)));
        Assert.Throws<KeyNotFoundException>(() => this[99]);
    }

    [Fact]
    public void Pawns_share_a_cell()
    {
        var (one, other, cell) = (_match[0], _match[1], this[5]);
        Assert.NotEqual(0, this[6].GetFreePlayerIndex(one, ignoreCenterPoint: true));
        // Place 0 is the centre, which the first to come gets; places 1 to 4 lie around it.
        Assert.Equal(0, cell.GetFreePlayerIndex(one, false));
        Assert.InRange(cell.GetFreePlayerIndex(other, false), 1, 4);
        // Who asks again keeps his place, so the call can be repeated without harm.
        Assert.Equal(0, cell.GetFreePlayerIndex(one, false));
        Assert.Equal((one, other), (cell.GetPlayerInCenterPoint(), cell.CurrentPlayersArray.Single()));
        cell.FreePlayerPosition(one);
        // The centre was given up, but the other player still stands here, so he who returns gets
        // a place at the side.
        Assert.InRange(cell.GetFreePlayerIndex(one, false), 1, 4);
        // Whoever stands nearer covers who stands behind him.
        var fromBehind = cell.GetCharacterPoints().Zip(cell.GetCharacterOrders()).OrderBy(pair => pair.Second).Select(pair => pair.First.Y);
        Assert.Equal(cell.GetCharacterPoints().Select(point => point.Y).OrderDescending(), fromBehind);
    }

    [Fact]
    public void A_cell_shows_its_owner_rent_and_marks_in_their_turn()
    {
        var (rentView, blackout, sign) = (
            Part<BlackoutDurationView>(1, "Rent"),
            Part<BlackoutDurationView>(1, "Blackout"),
            Part<RentSign>(1, "Multiplier")
        );
        // The delay goes on the timeline before the purchase, so the rent must wait behind it:
        // hidden after .6 seconds, visible about a second later.
        _timeline.AddDelay(1);
        Own(1, 2, _match[0]);
        Wait(.5);
        Assert.False(rentView.Visible);
        Wait(1);
        Assert.True(rentView.Visible);
        var cell = _match.Board.Map.GetAllCells()[1];
        string rent = rentView.Text.Content;
        _match.Do(() => Assert.Equal(Formatter.MoneyToShortString(cell.GetCurrentRent()), rent));
        // Large amounts are shortened differently in Korean, so the text must be made anew when
        // the language changes, without any change to the cell.
        _match.Do(() => Localization.SetLanguage("ko-KO"));
        Wait(.2);
        Assert.EndsWith("만", rentView.Text.Content);
        _match.Do(() => Localization.SetLanguage("en-EN"));
        Wait(.2);

        _match.Do(() => cell.BlackoutDuration = 2);
        Wait(.2);
        // During a blackout the remaining turns are shown and the rent reads 0; the old rent
        // returns when the count reaches zero.
        Assert.Equal((true, "2", "0"), (this[1].IsBlack, blackout.Text.Content, rentView.Text.Content));
        _match.Do(() => cell.BlackoutDuration = 0);
        Wait(.2);
        Assert.Equal((false, false, rent), (this[1].IsBlack, blackout.Visible, rentView.Text.Content));

        _match.Do(() => cell.HasFestival = true);
        _match.Do(() => this[1].UpdateView(cell));
        Assert.Equal((true, "×2"), (sign.Visible, sign.Total.Content));
    }

    [Fact]
    public void Buildings_come_down_before_others_rise()
    {
        Own(1, 2, _match[0]);
        var building = this[1].BuildingView!;
        int changes = 0;
        building.Dissappeared += () => changes++;
        // Nothing stood here, so the building appears at once, and that already counts as one
        // change.
        _match.Do(() => building.SetLevel(2));
        Assert.Equal((2, 1), (building.CurrentLevel, changes));
        _match.Do(() => building.SetLevel(9));
        // The old building is still coming down, so the level stays 2 until that is over.
        Assert.Equal(2, building.CurrentLevel);
        Wait(.5);
        // The level is held to the highest there is: 9 becomes 4.
        Assert.Equal((4, 2), (building.CurrentLevel, changes));
        _match.Do(() => building.SetLevel(7));
        Wait(.5);
        // Asking for 7 also means 4, which already stands, so nothing comes down and no event is
        // raised.
        Assert.Equal(2, changes);

        Own(1, 2, _match[1]);
        _match.Do(() => this[1].ReplaceBuilding(_match[1].Color));
        // The old view stays in place until its building is down; only then does the new owner's
        // take over.
        Assert.Same(building, this[1].BuildingView);
        Wait(.5);
        Assert.NotSame(building, this[1].BuildingView);
        // The new building takes the level that was shown, 4, and not the 2 that the model was
        // given.
        Assert.Equal(4, this[1].BuildingView!.CurrentLevel);
    }

    /// <summary>A game that has fallen behind shows both in the same moment.</summary>
    [Fact]
    public void Who_has_bought_a_city_may_build_there_at_once()
    {
        Own(1, 0, _match[0]);
        _match.Do(() => this[1].BuildingView!.SetLevel(0));
        Own(1, 3, _match[1]);
        _match.Do(() => this[1].ReplaceBuilding(_match[1].Color));
        // The building is asked for while the old one is still coming down. It must reach the view
        // that follows, or level 3 would vanish together with the old one.
        _match.Do(() => this[1].BuildUp(3, _match[1].Color));
        Wait(3);
        Assert.Equal(3, this[1].BuildingView!.CurrentLevel);
    }

    /// <summary>Where nothing stands there is nothing to come down, and what is built next must stay.</summary>
    [Fact]
    public void An_empty_cell_changes_hands_at_once()
    {
        Own(2, 0, _match[0]);
        var before = this[2].BuildingView;
        // No level was ever set on this view, so there is nothing to wait for and the new one is
        // there within the call.
        _match.Do(() => this[2].ReplaceBuilding(_match[1].Color));
        var after = this[2].BuildingView!;
        Assert.NotSame(before, after);
        _match.Do(() => after.SetLevel(1));
        // Two levels follow each other without a pause, and the last one must win.
        _match.Do(() => after.SetLevel(2));
        Wait(.5);
        Assert.Equal((after, 2), (this[2].BuildingView, after.CurrentLevel));
    }

    [Fact]
    public void A_high_building_hides_no_name_and_no_pawn()
    {
        // Reads the building of cell 7, which stands in front of cell 9.
        float Opacity() => Part<OpacityGroup>(7, "Building").Opacity;
        Own(7, 4, _match[0]);
        Own(9, 0, _match[1]);
        Wait(.2);
        var sign = Part<NameSign>(9, "Name");
        Assert.False(sign.Visible);
        // Setting the level in the model was not enough: the sign appears only when the building
        // itself is shown at that height.
        _match.Do(() => this[7].BuildingView!.SetLevel(4));
        Wait(.2);
        Assert.True(sign.Visible);
        Assert.StartsWith(Part<TextView>(9, "Letters").Text.Content, sign.Text.Content);
        Assert.Equal(1, Opacity());

        // A pawn taking a place on cell 9 is what makes the building before it fade to .35; when
        // it leaves, the building becomes solid again.
        _match.Do(() => this[9].GetFreePlayerIndex(_match[0], false));
        Wait(.5);
        Assert.Equal(.35f, Opacity(), .01f);
        _match.Do(() => this[9].FreePlayerPosition(_match[0]));
        Wait(.5);
        Assert.Equal(1, Opacity());
    }

    /// <summary>Where three-dimensional models stand in for pictures, a level has only an animator that says when it is done.</summary>
    [Fact]
    public void Buildings_can_be_painted_as_a_whole()
    {
        var world = _match.Game.World;
        IBuildingView building = null!;
        SceneObject place = null!;
        _match.Do(() =>
        {
            for (int level = 1; level <= 2; level++)
                world.Templates.Add(
                    new Template(
                        $"Tower{level}",
                        root =>
                        {
                            root.AddChild("Walls").Add<SpriteRenderer>().Order = 3;
                            // The animator stands in for a real model: "Disassemble" starts the
                            // fall, which reports after .3 that the level may be removed.
                            root.Add<Animator>()
                                .Add("Rest", new AnimationClip("Rest"))
                                .Add("Fall", new AnimationClip("Fall").Call(.3f, "OnDisassembled"))
                                .When("Disassemble", "Rest", "Fall");
                        },
                        onBoard: true
                    )
                );
            var data = world.Assets.Json.Read<BuildingData>(
                """{"_cellType": "Resort", "_viewType": "view3d", "_levelBuildingNames": ["Tower1", "Tower2"]}"""
            );
            var factory = new BuildingFactory(_match.Game.Context, new BuildingsDecorationsConfig());
            building = factory.CreateBuilding(
                _match.Board.Map.GetAllCells()[4].CellData,
                data,
                BoardDecorationBuilding.Fantasy,
                order: 100
            )!;
            building.SetParent(place = new SceneObject(world, "Place"));
            building.PlayerColor = PlayerColor.Red;
            building.SetLevel(0);
            // Level 0 has just been shown, so this one waits for the fall. Two names give levels 0
            // and 1, and 7 is held to 1.
            building.SetLevel(7);
        });
        Wait(.5);
        Assert.Equal(1, building.CurrentLevel);
        // A single renderer is left, so the first tower is gone, and the second has been painted
        // although the colour was set before it existed.
        Assert.Equal(PlayerColor.Red.Glaze().Base, Assert.Single(place.GetAllInChildren<SpriteRenderer>()).Effect!.MaskColor);
    }

    /// <summary>Players of one device change seats, and bots are watched: neither may give away where traps lie.</summary>
    [Fact]
    public void Traps_are_seen_by_who_laid_them_in_his_own_turn()
    {
        var (human, bot) = (_match[0], _match[1]);
        var shown = new List<(CardType, int)>();
        _match.Board.Events.CardEffectApplied += (card, cell) => shown.Add((card.CardType, cell));
        var traps = new TrapViewController(_match.Game.Context.Get<ICoroutineManager>()!, _match.Board, _view);
        void Lay(int cell, Player owner) =>
            _match.Do(() => _match.Board.Map.GetAllCells()[cell].AddTrap(new Trap(owner, TestMatch.Card(CardType.RogueTrap))));
        // Both steps are needed: the board has to know whose turn it is, and the traps have to be
        // told to change their view.
        void Turn(Player player) =>
            _match.Do(() =>
            {
                _match.Board.BoardPlayers.SetActivePlayer(player);
                traps.SwitchViewToPlayer(player);
            });
        IEnumerable<int> Seen() => _view.CellsViewIds.Where(cell => Part<TrapView>(cell, "Trap").Trap.Enabled).Order();

        _match.Do(traps.Initialize);
        Turn(human);
        Lay(5, human);
        Assert.Equal([5], Seen());
        Turn(bot);
        Assert.Empty(Seen());
        Lay(6, bot);
        Wait(2.5);
        // The bot's trap stays hidden even in the bot's own turn, since people are watching.
        Assert.Empty(Seen());
        // The event for a bot's trap names the cell where the bot stands, not cell 6, so the
        // effect doesn't betray the place.
        Assert.Equal([(CardType.RogueTrap, 5), (CardType.RogueTrap, bot.CurrentCellId)], shown);

        Turn(human);
        Wait(1.5);
        // After a change of seat the traps come back with a delay of more than 1.5 seconds, which
        // leaves time to hand over the device.
        Assert.Empty(Seen());
        Wait(1);
        Assert.Equal([5], Seen());
        _match.Do(() => _match.Board.Map.GetAllCells()[5].RemoveTrap(_match.Board.Map.GetAllCells()[5].Traps[0]));
        Assert.Empty(Seen());
    }

    [Fact]
    public void A_shield_stands_until_it_is_used_up_and_is_there_again_for_who_comes_back()
    {
        var cell = _match.Board.Map.GetAllCells()[1];
        Own(1, 2, _match[0]);
        Wait(.1);
        _match.Do(() =>
        {
            // The flag alone is not relied on to raise the shield; the view is updated by hand.
            cell.HasShield = true;
            this[1].UpdateView(cell);
        });
        var shield = this[1].CardEffects[CardType.Shield];
        bool isComplete = false;
        shield.WaitEvent(CardEffect.CompleteEventName, () => isComplete = true);
        Wait(5);
        // The effect reports that it is complete and yet stays alive, so completion must not be
        // taken as a sign to remove it.
        Assert.Equal((true, true), (isComplete, shield.Alive()));
        _match.Do(() => this[1].UpdateView(cell));
        // Updating the cell again must find the standing shield and not put up a second one.
        Assert.Same(shield, this[1].CardEffects[CardType.Shield]);
        // Here no update follows: the view has to notice the lost shield by itself and remove the
        // effect within a second.
        _match.Do(() => cell.HasShield = false);
        Wait(1);
        Assert.False(shield.Alive());
    }
}
