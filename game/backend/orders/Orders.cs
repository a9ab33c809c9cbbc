using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Carries what the player pays, takes or changes to the backend, one thing after another, and asks until it's known how each went. A lost
/// answer costs nothing: the backend knows the request again, and does it once.
/// </summary>
/// <param name="device">The machine's own clock, which goes on while it sleeps.</param>
public sealed class Orders(IContext context, TimeProvider? device = null) : Entity(context)
{
    /// <summary>How long an order is sent again. The backend forgets its answers after an hour, and would then do it a second time.</summary>
    static readonly TimeSpan Memory = TimeSpan.FromMinutes(50);

    readonly List<Order> _open = [];
    bool _isWorking;

    OrderSign Sign => field ??= new OrderSign(Context);

    BackendClient Client => Context.Get<BackendClient>()!;

    /// <summary>Nobody knows yet how something went that was ordered under such a key.</summary>
    /// <param name="key">Its beginning: the name of the request or cloud function.</param>
    public bool IsOpen(string key) => _open.Exists(order => order.Key.StartsWith(key, StringComparison.Ordinal));

    /// <summary>
    /// Answers when it is known how it went, and lets the player see that he waits. An error means that nothing happened and nothing was paid.
    /// Who orders the same again before that gets the answer in place of the first one. None comes when somebody else signs in, or after an
    /// outage that was too long.
    /// </summary>
    /// <param name="key">The same for all that mean the same order, and begins with its name. Null lets the request itself tell.</param>
    /// <param name="client">Who asks, when the player orders something for another account. Null for his own.</param>
    public Task<BackendResult<T>> Send<T>(BackendRequest<T> request, string? key = null, BackendClient? client = null)
        where T : notnull
    {
        var answer = Place(request, key ?? request.GetType().Name + BackendJson.Write(request), client);
        Await();
        return answer;
    }

    /// <summary>The same for what costs nothing and can be set again and again: the last one counts. It happens behind the player's back.</summary>
    public Task<BackendResult<T>> Set<T>(BackendRequest<T> request)
        where T : notnull => Place(request, $"{Guid.NewGuid()}");

    Task<BackendResult<T>> Place<T>(BackendRequest<T> request, string key, BackendClient? client = null)
        where T : notnull
    {
        if (_open.Find(order => order.Key == key) is not Order<T> order)
            _open.Add(order = new Order<T>(request, key, UserInfo.MasterId, client ?? Client));
        var answer = order.Ask();
        if (!_isWorking)
            Work();
        return answer;
    }

    /// <summary>After a start: tells the player of what he waited for when the game ended.</summary>
    public void TellOfUnheard() => Sign.TellOfUnheard();

    /// <summary>Lets the player see that he waits for all that is on its way.</summary>
    public void Await()
    {
        if (_open.Count == 0)
            return;
        foreach (var order in _open)
            order.IsAwaited = true;
        Sign.Show();
    }

    async void Work()
    {
        _isWorking = true;
        while (_open.FirstOrDefault() is { } order)
        {
            if (!GameService.IsLoggedIn)
            {
                // Who signs in may be somebody else.
                GameService.ExecuteAfterLogin(Work);
                return;
            }
            if (order.Player != UserInfo.MasterId)
                End(order);
            else if (order.Began is { } began && (Now - began).Duration() > Memory)
                GiveUp(order);
            else
            {
                order.Began ??= Now;
                var loss = await order.Try();
                if (order.Player != UserInfo.MasterId)
                    End(order);
                else if (loss == null)
                {
                    End(order);
                    order.Answer();
                    if (order.WasLost)
                        PlayerInventoryService.RequestUpdatedData(null, null);
                }
                else
                {
                    if (!order.WasLost)
                        Log.Warning($"It isn't known how it went, and is asked until it is: {order.Key}\n{loss}");
                    order.WasLost = true;
                    await Task.Delay(Config.CloudScriptRetryDelay, World.Time);
                }
            }
        }
        _isWorking = false;
    }

    DateTimeOffset Now => (device ?? System.TimeProvider.System).GetUtcNow();

    void End(Order order)
    {
        _open.Remove(order);
        if (order.IsAwaited && !_open.Exists(static other => other.IsAwaited))
            Sign.Hide();
    }

    /// <summary>The purse tells what nobody can say any more.</summary>
    void GiveUp(Order order)
    {
        Log.Error($"Nobody knows how it went: {order.Key}");
        End(order);
        if (!order.IsAwaited)
            return;
        Sign.Uncover();
        PlayerInventoryService.RequestUpdatedData(null, null);
        LobbyUIManager.Complain(Emoji.SatelliteAntenna, Locales.GameUI.OrderTxtHeader, Locales.GameUI.OrderTxtUnknown);
    }

    abstract class Order(string key, string player)
    {
        public string Key => key;

        public string Player => player;

        public DateTimeOffset? Began { get; set; }

        public bool IsAwaited { get; set; }

        /// <summary>An answer didn't come.</summary>
        public bool WasLost { get; set; }

        /// <summary>Gives an error that leaves open how it went, or null when that is known.</summary>
        public abstract Task<BackendError?> Try();

        public abstract void Answer();
    }

    sealed class Order<T>(BackendRequest<T> request, string key, string player, BackendClient client) : Order(key, player)
        where T : notnull
    {
        TaskCompletionSource<BackendResult<T>> _answer = new();
        BackendResult<T>? _result;

        public Task<BackendResult<T>> Ask() => (_answer = new TaskCompletionSource<BackendResult<T>>()).Task;

        public override async Task<BackendError?> Try()
        {
            _result = await client.Send(request);
            // An earlier attempt may have got through, whatever becomes of this one.
            return
                _result.Error is { } error
                && (error.IsTransport || error.Code is BackendErrorCode.Unavailable or BackendErrorCode.NotSignedIn)
                ? error
                : null;
        }

        public override void Answer() => _answer.SetResult(_result!);
    }
}
