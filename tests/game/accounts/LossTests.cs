/*
 * Takes accounts away by an older database, a shut-out or a deletion, and checks what the player
 * gets to read. Start runs a game in a folder named after the player, so the same name means the
 * same device. The runs share one _line, whose Backend can be replaced by Restart while they go
 * on, and Reads looks for the line that a dialog leaves with its description.
 */
using Mercavia.Engine;
using Mercavia.Services;
using Mercavia.Tests.App;
using Mercavia.Tests.Shop;

namespace Mercavia.Tests.Accounts;

/// <summary>The account goes, by its player's will or not, and he hears what has become of it.</summary>
public sealed class LossTests : IDisposable
{
    readonly DataFolder _folder = new();
    readonly LossyLine _line;
    readonly List<GameRun> _runs = [];

    /// <summary>
    /// Open needs _folder, which its initializer has set before this body runs.
    /// </summary>
    public LossTests() => _line = new LossyLine(Open("now.db"));

    public void Dispose()
    {
        // Some tests have disposed a run already, so a second Dispose must do no harm. Backend and
        // folder come after the runs that use them.
        _runs.ForEach(run => run.Dispose());
        _line.Backend.Dispose();
        _folder.Dispose();
    }

    BackendService Open(string store) => new(Path.Combine(_folder.Path, store));

    GameRun Start(string player)
    {
        var run = new GameRun(_line, dataFolder: Path.Combine(_folder.Path, player));
        _runs.Add(run);
        run.Until(() => run.IsReady);
        run.World.Step(1);
        return run;
    }

    static bool Reads(GameRun run, string text) => run.Has("dialog initialize with description: " + text);

    static void Press(GameRun run, string button)
    {
        run.Until(() => run.Buttons.Contains(button));
        run.World.Step(1);
        run.Press(button);
    }

    /// <summary>As its operator does it.</summary>
    void Restart(Action meanwhile)
    {
        // The backend has to let go of its database before the file is copied or replaced. Its
        // successor goes into the same _line, where running games meet it at their next request.
        _line.Backend.Dispose();
        meanwhile();
        _line.Backend = Open("now.db");
    }

    void Copy(string from, string to) => File.Copy(Path.Combine(_folder.Path, from), Path.Combine(_folder.Path, to), overwrite: true);

    [Fact]
    public void Who_plays_while_the_server_goes_back_to_a_copy_reads_so()
    {
        // Ann's account exists before the copy is made, Bob's and Cid's only after it. Once the
        // copy is back, the backend knows Ann in an older state and the other two not at all,
        // hence the different texts.
        Start("ann").Dispose();
        Restart(() => Copy("now.db", "copy.db"));
        var (ann, bob) = (Start("ann"), Start("bob"));
        Start("cid").Dispose();
        Restart(() => Copy("copy.db", "now.db"));
        foreach (var (run, text) in new[] { (ann, "account_txt_older_copy"), (bob, "account_txt_unknown_now") })
        {
            run.World.Do(run.Services.SessionObserver.CheckSessionKey);
            run.Until(() => Reads(run, text));
            Assert.False(Reads(run, "linkingsteps_txt_second_device_login"));
        }
        // Who comes later finds himself in a new account, and reads why, once.
        var cid = Start("cid");
        cid.Until(() => Reads(cid, "account_txt_unknown"));
        cid.Dispose();
        // The same folder again: the reason was given at the last start, so this one must be
        // quiet.
        Assert.False(Start("cid").Services.LobbyUIManager.HasDialogs());
    }

    [Fact]
    public void Who_is_shut_out_while_he_is_in_the_game_reads_so()
    {
        var run = Start("ann");
        _line.Backend.Settings = new ServerSettings { ShutOut = [run.Services.UserInfo.MasterId] };
        // Makes the game ask at once, so the test doesn't depend on when it would ask by itself.
        run.World.Do(run.Services.SessionObserver.CheckSessionKey);
        run.Until(() => Reads(run, "network_dlg_shut_out"));
    }

    [Fact]
    public void A_copy_of_the_device_s_key_brings_the_account_back()
    {
        var run = Start("ann");
        string id = run.Services.UserInfo.MasterId;
        run.Dispose();
        // File.Copy creates no folders, so the target must exist first.
        Directory.CreateDirectory(Path.Combine(_folder.Path, "new"));
        // Nothing but the key is copied, so an equal id proves that the key is enough to get the
        // account.
        Copy("ann/device-key", "new/device-key");
        Assert.Equal(id, Start("new").Services.UserInfo.MasterId);
    }

    [Fact]
    public void A_deleted_account_is_gone_although_the_answer_was_lost()
    {
        var run = Start("ann");
        string id = run.Services.UserInfo.MasterId;
        _line.About = "DeleteAccount";
        // Two answers get lost, so the game has to ask again about an account that may already be
        // gone.
        _line.Lost = 2;
        run.World.Do(run.Services.AccountRemovalProvider.StartDeleteProcedure);
        Press(run, "gui_btn_yes");
        // Waits until the deletion has been sent, so that the second call comes in the middle of
        // the first.
        run.Until(() => _line.Asked.Count > 0);
        // Impatience changes nothing.
        run.World.Do(run.Services.AccountRemovalProvider.StartDeleteProcedure);
        run.Until(() => Reads(run, "delete_account_complete_txt_description"));
        // Steps on after the farewell, so that a late message about an unknown account would still
        // be caught.
        run.World.Step(2);
        Assert.False(Reads(run, "account_txt_unknown") || run.Services.UIRoot.IsSpinnerVisible);
        run.Dispose();
        // He wanted it so.
        var next = Start("ann");
        // The folder is the same but the account is new. Unlike Cid, he reads no explanation, as
        // he deleted the old one himself.
        Assert.NotEqual(id, next.Services.UserInfo.MasterId);
        Assert.False(next.Services.LobbyUIManager.HasDialogs());
    }
}
