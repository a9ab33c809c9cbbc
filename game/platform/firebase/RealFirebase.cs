/*
 * Brings the service's library up in a routine that checks the dependencies, waits for the answer
 * within a limit, and then either enables reports and calls onSuccess or logs the reason and calls
 * onError. FirebaseDependenciesFixed turns true only on the good path, and FirebaseCrashlytics
 * holds its lines back until then.
 */
using System.Collections;
using Mercavia.Engine;

namespace Mercavia.Firebase;

/// <summary>Sets the service up, and gives up after ten seconds.</summary>
public sealed class RealFirebase(IContext context, IFirebaseLibrary library) : Entity(context), IFirebase
{
    const double TimeLimit = 10;

    static readonly TimeSpan SessionTimeout = TimeSpan.FromMinutes(30);

    string _userID = "";

    public bool Available => true;

    public IMessaging Messaging { get; } = new RealMessaging(context, library);

    public bool FirebaseDependenciesFixed { get; private set; }

    public void Initialize(Action? onSuccess, Action? onError) => World.Routines.Start(SetUp(onSuccess, onError));

    public void SetUserID(string userID)
    {
        // The id is kept as well as passed on, because Enable hands it over again once the
        // dependencies are there.
        _userID = userID;
        library.SetUserId(userID);
    }

    IEnumerator SetUp(Action? onSuccess, Action? onError)
    {
        Log.Info("#firebase app trying to check and fix dependencies");
        Task<DependencyStatus> check;
        // An iterator can't yield inside a try with a catch, so only the start of the check is
        // guarded here. A task that fails later is sorted out after the wait.
        try
        {
            check = library.CheckAndFixDependencies();
        }
        catch (Exception e)
        {
            Fail("#firebase error on check and fix dependencies cause of exception", e);
            yield break;
        }
        double begun = World.Clock.RealTime;
        for (int second = 1; !check.IsCompleted && second <= TimeLimit; second++)
        {
            Log.Info($"#firebase dependencies task status: {check.Status}");
            // Each deadline counts from the beginning, so late frames don't add up: begun at 100,
            // the rounds end at 101, 102 and so on to 110, or as soon as the check is done.
            double due = begun + second;
            yield return Wait.Until(() => check.IsCompleted || World.Clock.RealTime >= due);
        }
        // Result comes last: it would block on a task that still runs, and throw on one that was
        // cancelled or failed.
        if (!check.IsCompleted)
        {
            Log.Error("#firebase dependencies timeout reached");
            Fail("#firebase error on check and fix dependencies cause of cancel");
        }
        else if (check.IsCanceled)
            Fail("#firebase error on check and fix dependencies cause of cancel");
        else if (check.IsFaulted)
            Fail("#firebase error on check and fix dependencies cause of failure", check.Exception);
        else if (check.Result != DependencyStatus.Available)
            Fail("#firebase could not resolve all Firebase dependencies");
        else
        {
            Log.Info($"#firebase app dependencies status after check and fix: {check.Result}");
            Enable();
            onSuccess?.Invoke();
        }

        void Fail(string reason, Exception? exception = null)
        {
            Log.Error(reason);
            if (exception != null)
                Log.Exception(exception);
            onError?.Invoke();
        }
    }

    void Enable()
    {
        library.SetUserId(_userID);
        Log.Info("#firebase enabling crashlytics");
        library.EnableCrashReports();
        Log.Info("#firebase enabling data collection");
        library.EnableDataCollection(SessionTimeout);
        // This is set last, since it lets crash lines through to the library, which must have its
        // reports enabled by then.
        FirebaseDependenciesFixed = true;
    }
}
