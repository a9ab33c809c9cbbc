using System.Collections;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Takes a player through the lesson, knows how far he came, and offers it to whoever is new. It needs no server.</summary>
public sealed class TutorialManager(IContext context) : Entity(context)
{
    /// <summary>No step has this number.</summary>
    const int NO_CHECKPOINT_KEY = -1;

    Routine? _run;

    /// <summary>Nobody is asked twice in one run of the program, nor when he has just come out of the lesson.</summary>
    bool _hasAsked;

    TutorialCourse? _course;

    public bool IsTutorialInProgress => _run != null;

    /// <summary>The number of the step that runs; null outside the lesson.</summary>
    public int? Step => IsTutorialInProgress ? _course?.Step : null;

    /// <summary>He doesn't want it, or no more of it.</summary>
    public bool IsIgnored => Variables.TutorialIgnored.Value;

    public bool IsCompleted => Variables.IsTutorialCompleted;

    bool HasBegun => Variables.IsTutorialDialogShown;

    /// <summary>There is a place where he can go on.</summary>
    bool IsHalfway => Variables.SavedCheckpoint.Value != NO_CHECKPOINT_KEY;

    /// <summary>Begins the lesson, or goes on where it was interrupted.</summary>
    public void Start()
    {
        if (IsTutorialInProgress || StartupManager.IsBusy)
            return;
        _hasAsked = Variables.IsTutorialDialogShown = true;
        (Variables.IsTutorialCompleted, Variables.TutorialIgnored.Value) = (false, false);
        World.Quitting += Finish;
        _run = World.Routines.Start(Play());
        _run.Then(OnEnded);
    }

    IEnumerator Play()
    {
        var config = ResourceManager.Load<TutorialConfig>(TutorialConfig.AssetPath)!;
        var script = new TutorialModelReConstructor();
        var match = StartupManager.StartTutorial(script)!;
        // Whoever leaves through the pause takes the board away.
        match.Released += Finish;
        GameStateNotifier.Notify(GameState.Tutorial);
        _course = new TutorialCourse(Context, config, script, match);
        _course.CheckpointReached += step => Variables.SavedCheckpoint.Value = step;
        yield return _course.Play(Variables.SavedCheckpoint.Value);
        Variables.SavedCheckpoint.Value = NO_CHECKPOINT_KEY;
        Variables.IsTutorialCompleted = Variables.IsTutorialPrizeDue.Value = true;
        AchievementManager.SetAchievementGroupProgress(AchievementGroup.GetSet);
        AchievementManager.Upload();
    }

    // Also when its script has a fault: nobody is left behind on a board where nothing happens.
    void OnEnded()
    {
        if (_run == null)
            return;
        if (!IsCompleted)
        {
            Log.Error($"The lesson can't go on after step {Step}");
            LobbyUIManager.SomethingWentWrong();
        }
        Finish();
        StartupManager.LeaveGame(GameState.Exit);
    }

    /// <summary>The lesson is over, however it went. Harmless without one.</summary>
    public void Finish()
    {
        World.Quitting -= Finish;
        var run = _run;
        _run = null;
        run?.Stop();
    }

    /// <summary>The player has enough of it.</summary>
    public void Skip()
    {
        Variables.TutorialIgnored.Value = true;
        Variables.SavedCheckpoint.Value = NO_CHECKPOINT_KEY;
        Finish();
        StartupManager.LeaveGame(GameState.Exit);
    }

    /// <summary>Asks a new player whether he wants the lesson, and reminds whoever has begun it. Whoever has said no isn't asked again.</summary>
    /// <param name="then">The menu goes on.</param>
    public void PromptToCompleteTutorial(Action then)
    {
        bool isNew = !HasBegun && Variables.GamesPlayed.Value == 0;
        if (_hasAsked || IsCompleted || IsIgnored || !isNew && !HasBegun)
        {
            then();
            return;
        }
        _hasAsked = true;
        Offer(then, () =>
        {
            Variables.TutorialIgnored.Value = true;
            then();
        });
    }

    /// <summary>Asks whether he wants the lesson: from its beginning, where he stopped, or once more.</summary>
    /// <param name="started">He has said yes.</param>
    public void Offer(Action? started = null, Action? refused = null) =>
        LobbyUIManager.Ask(
            Emoji.Parrot,
            IsHalfway ? Locales.GameTutorial.TutorialReminderHeaderTxt : Locales.GameUI.MainmenuDlgTutorialHeader,
            IsHalfway ? Locales.GameTutorial.TutorialReminderDescriptionTxt
                : IsCompleted ? Locales.GameUI.MainmenuDlgTutorialCompleted
                : Locales.GameUI.MainmenuDlgTutorialCall,
            () =>
            {
                Start();
                started?.Invoke();
            },
            refused
        );

    /// <summary>Fetches what a finished lesson brings, now or at a later start, when the backend can be reached.</summary>
    public void ClaimPrize(Action then)
    {
        if (!Variables.IsTutorialPrizeDue.Value)
        {
            then();
            return;
        }
        GameService.ExecuteCloudScript(
            CloudScripts
                .ClaimTutorialPrize.MakeSeveralAttempts()
                .OnSuccess(prize =>
                {
                    Variables.IsTutorialPrizeDue.Value = false;
                    if (!RewardsDisplayer.HandOver(prize, then))
                        then();
                })
                .OnFailure(error =>
                {
                    Log.Warning($"The prize of the lesson has to wait: {error}");
                    then();
                })
        );
    }
}
