/*
 * Drives RealFirebase inside a TestGame against a fake library whose answers the tests control.
 * Initialize passes two callbacks that write "ready" or "failed" into _ends, while Library.Check
 * decides when and how the dependency check ends. Stepping the game then lets the result, or the
 * time limit, come through. Library.Calls keeps the order of what reached the library, so the
 * tests can tell silence from a late or doubled call.
 */
using Mercavia.Crashlytics;
using Mercavia.Firebase;

namespace Mercavia.Tests.Platform;

public sealed class FirebaseTests : IDisposable
{
    readonly TestGame _game = new();
    readonly Library _library = new();
    readonly List<string> _ends = [];
    readonly RealFirebase _firebase;

    public FirebaseTests()
    {
        // A lambda can't assign a readonly field, so the object made inside Do goes through a
        // local first.
        RealFirebase? firebase = null;
        _game.Do(() => firebase = new RealFirebase(_game.Context, _library));
        _firebase = firebase!;
    }

    public void Dispose() => _game.Dispose();

    void Initialize() => _game.Do(() => _firebase.Initialize(() => _ends.Add("ready"), () => _ends.Add("failed")));

    [Fact]
    public void Who_is_not_ready_in_ten_seconds_never_is()
    {
        Initialize();
        // The limit lies between 95 and 105 steps: after the first wait nothing has been said,
        // after the second the failure has been.
        _game.Step(95);
        Assert.Empty(_ends);
        _game.Step(10);
        // The check succeeds only after the limit. It must change nothing: one "failed", no fixed
        // dependencies and no call to the library.
        _library.Check.SetResult(DependencyStatus.Available);
        _game.Step(20);
        Assert.Equal(["failed"], _ends);
        Assert.False(_firebase.FirebaseDependenciesFixed);
        Assert.Empty(_library.Calls);
    }

    [Theory]
    [InlineData(DependencyStatus.Available, "ready")]
    [InlineData(DependencyStatus.Unavailable, "failed")]
    [InlineData(null, "failed")]
    public void One_answer_comes_whatever_happens(DependencyStatus? status, string end)
    {
        Initialize();
        // An attribute can't carry an exception, so null stands for a check that throws.
        if (status is { } known)
            _library.Check.SetResult(known);
        else
            _library.Check.SetException(new InvalidOperationException());
        // 120 steps go past the time limit as well, so a limit that still struck after the answer
        // would add a second entry to _ends.
        _game.Step(120);
        Assert.Equal([end], _ends);
    }

    [Fact]
    public void Errors_from_before_come_first_and_nothing_else_does()
    {
        // The logger is attached before Initialize, so "one" and "two" have to be held until the
        // library has been set up, and the warning is dropped.
        _game.Do(() => new CrashlyticsLogger(_game.Context).SetCrashlytics(new FirebaseCrashlytics(_firebase, _library)));
        _game.World.Log.Error("one");
        _game.World.Log.Warning("none");
        _game.World.Log.Exception(new InvalidOperationException("two"));
        Initialize();
        _library.Check.SetResult(DependencyStatus.Available);
        _game.Step(2);
        _game.World.Log.Error("three");
        Assert.Equal(
            [
                "user",
                "crashes",
                "data 30",
                "Error; Message: one",
                "Exception; Message: InvalidOperationException: two",
                "Error; Message: three",
            ],
            _library.Calls
        );
    }

    [Fact]
    public void A_token_is_asked_for_once_and_stays_out_of_the_log()
    {
        string first = "",
            second = "";
        _game.Do(() =>
        {
            var token = new PushToken(_game.World);
            token.Request(_firebase.Messaging);
            first = token.Value;
            // A new PushToken must get the value already fetched: the library counts its tokens,
            // so a second question would bring "secret 2".
            token = new PushToken(_game.World);
            token.Request(_firebase.Messaging);
            second = token.Value;
        });
        Assert.Equal(("secret 1", "secret 1"), (first, second));
        Assert.DoesNotContain(_game.Lines, line => line.Contains("secret"));
    }

    sealed class Library : IFirebaseLibrary
    {
        int _tokens;

        public TaskCompletionSource<DependencyStatus> Check { get; } = new();

        public List<string> Calls { get; } = [];

        /// <summary>
        /// The same task for each caller, pending until a test completes Check.
        /// </summary>
        public Task<DependencyStatus> CheckAndFixDependencies() => Check.Task;

        public void SetUserId(string id) => Calls.Add("user");

        public void EnableCrashReports() => Calls.Add("crashes");

        public void EnableDataCollection(TimeSpan sessionTimeout) => Calls.Add($"data {sessionTimeout.TotalMinutes}");

        /// <summary>
        /// Cuts off the stack trace, which would change with the code around it. A line without one
        /// stays whole.
        /// </summary>
        public void LogCrash(string line) => Calls.Add(line.Split("; StackTrace: ")[0]);

        public Task<string> GetToken() => Task.FromResult($"secret {++_tokens}");

        public Task RequestPermission() => Task.CompletedTask;
    }
}
