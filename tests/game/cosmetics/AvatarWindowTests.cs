/*
 * Checks the window in which a player chooses his face and name. The tests open it through the
 * lobby, click tiles by their place in the list, write into the name field and press apply, then
 * wait until the user's data, which goes through the backend, has changed. Place 0 means that the
 * face follows the shown pawn; later places fix the face of one pawn. ShownFace and FaceOf turn
 * pawn ids into the portrait addresses that are compared.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;

namespace Mercavia.Tests.Cosmetics;

public sealed class AvatarWindowTests : IDisposable
{
    const string Penguin = "character_01_02";

    readonly BackendService _backend = new();
    readonly GameRun _run;

    public AvatarWindowTests()
    {
        _run = new GameRun(new InProcessConnection(_backend));
        // The avatar name is null at first, and the tests need it as their starting point.
        _run.Until(() => _run.IsReady && User.AvatarName != null);
    }

    public void Dispose()
    {
        _run.Dispose();
        _backend.Dispose();
    }

    IUserInfo User => _run.Services.UserInfo;

    string ShownFace => FaceOf(_run.Services.CharacterIconIdProvider.GetCurrentIconId());

    string FaceOf(string pawn) => _run.Services.CharacterSet.GetDefinition(pawn)!.PortraitUrl;

    T[] All<T>()
        where T : Component => [.. _run.World.Scenes.Top.SelectMany(root => root.GetAllInChildren<T>())];

    /// <summary>
    /// The short step lets the window build its tiles before they are looked for.
    /// </summary>
    void Open()
    {
        _run.World.Do(() => _run.Services.LobbyUIManager.ShowWindow(LogicAtomWindowLobby.WndSelectAvatar));
        _run.World.Step(.1);
    }

    /// <param name="place">In the list.</param>
    void Choose(int place) =>
        _run.World.Do(() =>
            All<SelectableAvatarView>()
                .Single(tile => tile.IsUsing && tile.CurrentIndex == place)
                .Object.GetInChildren<TileButton>()!
                .Click()
        );

    /// <summary>
    /// The second afterwards gives the answer time to come and the window time to react.
    /// </summary>
    void Apply()
    {
        _run.Press("skins_btn_filter_apply");
        _run.World.Step(1);
    }

    [Fact]
    public void A_face_is_that_of_the_shown_pawn_until_another_is_chosen()
    {
        for (int i = 0; i < 3; i++)
        {
            // Nothing is chosen yet, so the user's face has to follow every change of pawn.
            _run.World.Do(() => _run.Services.CharacterIconIdProvider.GetNextIconId());
            _run.Until(() => User.AvatarName == ShownFace);
        }
        _run.World.Do(() =>
        {
            var services = _run.Services;
            // A second provider on the same stored pawn acts as the next start of the game and
            // must begin with the same face.
            var nextStart = new CharacterIconIdProvider(_run.World, services.SelectedCharactersProvider, services.Variables.ShownPawn);
            Assert.Equal(ShownFace, FaceOf(nextStart.GetCurrentIconId()));
        });
        Open();
        // Each tile stands for other faces meanwhile.
        foreach (int speed in (int[])[100_000, -100_000])
        {
            _run.World.Do(() =>
                All<DynamicScrollRect>().Single(list => list.Object.GetInParents<UISelectAvatarView>() != null).Velocity = new(0, speed)
            );
            for (int i = 0; i < 40; i++)
                _run.World.Step(.05);
        }
        // The first one follows; then come his pawns.
        Choose(2);
        Apply();
        _run.Until(() => User.AvatarName == FaceOf(Penguin));
        // The pawn moves on, but a chosen face must stay; the step leaves time for a wrong change
        // to show.
        for (int i = 0; i < 4; i++)
        {
            _run.World.Do(() => _run.Services.CharacterIconIdProvider.GetNextIconId());
            _run.World.Step(1);
            Assert.Equal(FaceOf(Penguin), User.AvatarName);
        }
        // Other players in a room are to see the chosen face, not the pawn's.
        _run.World.Do(() => Assert.Equal(FaceOf(Penguin), _run.Services.RoomPlayerInfoProvider.GetPlayerInfo("7", "user").AvatarUrl));

        _run.World.Do(() => _run.Services.CharacterIconIdProvider.Show("character_01_03"));
        Open();
        // Back to following: the face becomes that of the pawn shown just before.
        Choose(0);
        Apply();
        _run.Until(() => User.AvatarName == FaceOf("character_01_03"));
    }

    [Fact]
    public void What_was_not_applied_is_forgotten()
    {
        string face = User.AvatarName!,
            name = User.Name;
        Open();
        var field = All<InputField>().Single(field => field.Content == name);
        bool CanApply() => All<TileButton>().Single(button => button.Object.Name == "skins_btn_filter_apply").Interactable;
        // A name needs three characters without the spaces at its end, and must differ from the
        // present one. Thus Li with a space fails, while three Chinese characters pass.
        foreach (var (written, isName) in new[] { ("Li", false), ("Li ", false), ("Ann", true), (name, false), ("王小明", true) })
        {
            _run.World.Do(() => field.Content = written);
            // The text is put on both sides so that a failure tells which one was wrong.
            Assert.Equal((written, isName), (written, CanApply()));
        }
        Choose(2);
        // Not his yet.
        Choose(5);
        // Closes the message that answers the click on a face he doesn't own.
        _run.Press("gui_btn_ok");
        // Closed without applying, while a face and a name are still pending.
        _run.World.Do(() => _run.Services.LobbyUIManager.CloseWindow(LogicAtomWindowLobby.WndSelectAvatar));
        _run.World.Step(1);
        Open();
        Assert.False(CanApply());
        // Finding the field by the old name also shows that the text written before was dropped.
        field = All<InputField>().Single(field => field.Content == name);
        // It can't be had: he reads that, and can write another one.
        _run.World.Do(() => field.Content = "Mercavia Support");
        Apply();
        _run.Press("gui_btn_ok");
        // A refused name leaves the user unchanged and stays in the field for correction.
        Assert.Equal((name, "Mercavia Support"), (User.Name, field.Content));
        _run.World.Do(() => field.Content = "Ann");
        Apply();
        _run.Until(() => User.Name == "Ann");
        // Applying the name must not bring along the face picked before the window was closed.
        Assert.Equal(face, User.AvatarName);
    }
}
