/*
 * Picks and carries out the steps of a random walk. Choose looks at what can be pressed now and
 * writes one step as text; Do takes such a line apart and hands deed and argument to Act, which
 * works the mouse, keyboard, pad, touch or network, or lets the friend do something. Since a step
 * is plain text that names its control, the same line can be given to Do again. Deeds whose target
 * is gone do nothing, because the screen may have changed since the line was written.
 */
using System.Globalization;
using System.Numerics;
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.Lobbies;

namespace Mercavia.Tests.Walks;

/// <summary>A player who does anything. His steps are lines such as "0.3 press UIStore(Clone)/Buy": seconds to wait afterwards, and a deed.</summary>
sealed partial class Walker : LobbyTests
{
    const int BoardCells = 32;

    /// <summary>
    /// An entry that stands here more than once is drawn more often: Escape comes up in 3 of 10
    /// keys. Pauses are written with a point, as Do reads them with the invariant culture.
    /// </summary>
    static readonly string[] Pauses = ["0.3", "1", "2"],
        Keys = ["Escape", "Escape", "Escape", "Enter", "Enter", "Up", "Down", "Left", "Right", "Tab"],
        Buttons = ["East", "East", "South", "South", "Start", "Up", "Down", "Left", "Right"],
        FriendsDeeds = ["ready", "ready", "ready", "leave", "leave", "kick", "cut"];

    readonly Gamepad _pad = new(1, "Pad");

    /// <summary>
    /// The last guest is the player and the first his friend, so two guests must be there before
    /// either is used.
    /// </summary>
    Guest Me => Guests[^1];

    Guest Friend => Guests[0];

    Entity Game => Me.Game;

    protected override bool IsOfThisTest(Guest guest, Selectable control) => true;

    /// <summary>Anything that somebody could do now.</summary>
    public string Choose(Random random)
    {
        string what = "";
        // The bounds add up: 60 in 100 for a press, 17 for a key, 9 for the pad, 3 for an
        // invitation, 2 for a lost connection, 6 for the friend, 1 for a cell and 2 for waiting.
        // With no harmless control the first arm is passed over and its share falls to the keys,
        // which then get 77.
        Me.World.Do(() =>
            what = random.Next(100) switch
            {
                < 60 when Controls().Keys.Where(IsHarmless).ToArray() is { Length: > 0 } names => "press " + PickControl(names, random),
                < 77 => "key " + Pick(Keys, random),
                < 86 => "pad " + Pick(Buttons, random),
                < 89 => "invited",
                < 91 => random.Next(3) == 0 ? "away" : "cut",
                < 97 => "friend " + Pick(FriendsDeeds, random),
                < 98 => "cell " + random.Next(BoardCells),
                _ => "wait",
            }
        );
        return $"{Pick(Pauses, random)} {what}";
    }

    static string Pick(string[] all, Random random) => all[random.Next(all.Length)];

    /// <summary>Half of the time from any window, however few controls it has: doors are tried, not only what is behind one.</summary>
    static string PickControl(string[] names, Random random)
    {
        var windows = names.GroupBy(static name => name[..name.IndexOf('/')]).ToArray();
        // With one control in window A and nine in B, a flat draw gives A's control 1 in 10; here
        // it gets a half of 1/2 plus a half of 1/10, which is 3 in 10. The names must not be
        // empty, which Choose makes sure of.
        return Pick(random.Next(2) == 0 ? [.. windows[random.Next(windows.Length)]] : names, random);
    }

    /// <summary>Others go out to the web.</summary>
    static bool IsHarmless(string name) => !name.Contains("UIJoinUs") && !name.Contains("Social");

    /// <summary>What a pointer could press: by its window, its name, and which one of that name it is.</summary>
    Dictionary<string, Selectable> Controls()
    {
        var controls = new Dictionary<string, Selectable>();
        foreach (var group in Me.Clickable.GroupBy(static control => $"{WindowOf(control)}/{control.Object.Name}"))
        foreach (var (i, control) in group.Index())
            controls[i == 0 ? group.Key : $"{group.Key}#{i}"] = control;
        return controls;
    }

    static string WindowOf(Selectable control)
    {
        var window = control.Object;
        // Climbs until the parent is a layer, so the result is the layer's direct child; without
        // any layer it is the topmost object.
        while (window.Parent is { } above && above.Get<UILayer>() == null)
            window = above;
        return window.Name;
    }

    /// <summary>
    /// A deed without a case, such as "wait", does nothing, and the step is just its pause.
    /// </summary>
    void Act(string deed, string how)
    {
        switch (deed)
        {
            case "press":
                Click(how);
                break;
            case "key":
                Tap(Me.World.Input.Keyboard[Enum.Parse<Key>(how)]);
                break;
            case "pad":
                // The name must be that of a property of Gamepad, as in Buttons; another one
                // throws.
                Tap((Engine.ButtonState)typeof(Gamepad).GetProperty(how)!.GetValue(_pad)!);
                break;
            case "invited":
                CallMe();
                break;
            case "cut":
                Cut(Me);
                Wait(4);
                Mend();
                break;
            case "away":
                Cut(Me);
                // Ten times as long as "cut", so that a long absence is tried as well as a short
                // gap.
                Wait(40);
                Mend();
                Wait(5);
                break;
            case "friend":
                ActAsFriend(how);
                // Until the player hears of it.
                Wait(1.5);
                break;
            case "cell":
                Touch(int.Parse(how, CultureInfo.InvariantCulture));
                break;
        }
    }

    void ActAsFriend(string deed)
    {
        switch (deed)
        {
            case "ready":
                // Where there is no Play button to press, he goes from the menu to a solo lobby
                // instead, and a later "ready" can start him there.
                if (!Friend.TryPress(static control => control.Object.Name == Play))
                    Friend.TryPress(control => Friend.IsMenuButton(control, EventSource.WndMainMenuNewSoloGameBtn));
                break;
            case "cut":
                Cut(Friend);
                Wait(15);
                Mend();
                break;
            case "kick":
                Friend.World.Do(() =>
                {
                    // Asked inside the friend's world, right before the removal: he has to be
                    // master of a room and not yet in a match.
                    if (!Friend.IsPlaying && Friend.Game.StartupManager.CurrentRoomSettings is { IsMaster: true } room)
                        room.RemovePlayerFromSlot(1);
                });
                break;
            case "leave" when Friend.IsPlaying:
                Friend.World.Do(() => Friend.Game.StartupManager.LeaveGame(GameState.Exit));
                break;
            case "leave":
                Friend.World.Do(Friend.Game.ScreenManager.HomeNavigation);
                Wait(.5);
                // The dialog has half a second to come up. When nobody asks, there is nothing to
                // press and that is fine.
                Friend.TryPress(static control => control.Object.Name == "gui_btn_yes");
                break;
        }
    }

    /// <summary>The friend opens a table, if he has none, and calls the player there.</summary>
    void CallMe()
    {
        if (Friend.IsPlaying)
            return;
        if (Friend.Game.StartupManager.IdForJoin == null)
            Friend.TryPress(control => Friend.IsMenuButton(control, EventSource.WndMainMenuNewPrivateTableBtn));
        // He may be on a screen without that button, so having no table after 10 seconds ends the
        // deed quietly.
        if (!WaitFor(() => Friend.Game.StartupManager.IdForJoin != null, 10))
            return;
        Friend.World.Do(() =>
        {
            // The key is that of the friend's table, while FriendId is the player's own id, since
            // Game is the player's game.
            var call = new StartData
            {
                Game = StartData.MODE_NO_BET,
                Key = Friend.Game.StartupManager.IdForJoin!,
                FriendId = Game.UserInfo.MasterId,
                Sent = DateTimeOffset.UtcNow,
            };
            Friend.Game.GameService.ExecuteCloudScript(
                CloudScripts.SendPlayfabFriendInvite.WithPayload(
                    new PlayfabInvite(Game.UserInfo.MasterId, new(Friend.Game.UserInfo.MasterId, call.CreateInvitationStringFromData()))
                )
            );
        });
        WaitFor(() => Me.World.Scenes.Top.Any(static root => root.GetInChildren<UIInvitationNote>() != null), 25);
    }

    /// <summary>With the mouse: a pointer changes what the keys do.</summary>
    void Click(string name)
    {
        Vector2? at = null;
        Me.World.Do(() =>
        {
            // Opposite corners give the middle: (100, 40) and (300, 80) lead to (200, 60). A name
            // no longer on screen leaves the point null, and no click follows.
            if (Controls().GetValueOrDefault(name)?.Rect.WorldCorners is { } corners)
                at = Me.World.Camera.ToScreen(new Vector3((corners[0] + corners[2]) / 2, 0));
        });
        if (at is not { } pixel)
            return;
        Me.World.Input.Mouse.MoveTo(pixel);
        Wait(.1);
        Tap(Me.World.Input.Mouse.Left);
    }

    /// <summary>
    /// The index runs over the cells of all top scenes together; one beyond them is ignored. Finger
    /// down and up fall into one call, with no time between.
    /// </summary>
    void Touch(int cell) =>
        Me.World.Do(() =>
        {
            if (Me.World.Scenes.Top.SelectMany(static root => root.GetAllInChildren<CellView>()).ElementAtOrDefault(cell) is not { } view)
                return;
            var pixel = Me.World.Camera.ToScreen(view.Position);
            Me.World.Input.Touches.Begin(1, pixel);
            Me.World.Input.Touches.End(1, pixel);
        });

    /// <summary>
    /// Time must pass after each change, or the game would not see the button held, and two taps in
    /// a row could melt into one.
    /// </summary>
    void Tap(Engine.ButtonState button)
    {
        button.Set(true);
        Wait(.1);
        button.Set(false);
        Wait(.1);
    }
}
