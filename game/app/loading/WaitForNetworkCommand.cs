using System.Collections;
using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Waits, as long as it takes, until the online services can be reached, and says on the loading screen what is missing. A server of this very
/// machine is started by whoever asks it first, and needs no network.
/// </summary>
sealed class WaitForNetworkCommand(IContext context) : Command(context)
{
    /// <summary>Who hasn't answered by then keeps the player waiting: he is told.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    /// <summary>Seconds from one try to the next.</summary>
    const double Pause = 1;

    protected override void OnExecute(object?[] args)
    {
        if (Context.Get<Launch>() is null or { ServedHere: true } && NativeNetworkAccessor.IsNetworkAvaliable)
            Complete();
        else
            CoroutineManager.StartCoroutine(Wait());
    }

    IEnumerator Wait()
    {
        LocaleKey? told = null;
        while (true)
        {
            LocaleKey? missing = "loading_txt_no_network";
            if (NativeNetworkAccessor.IsNetworkAvaliable)
            {
                var limit = new CancellationTokenSource(Patience);
                var question = Context.Get<BackendClient>()!.Send(new GetServerTime(), limit.Token);
                yield return question;
                limit.Dispose();
                missing = question.Result switch
                {
                    { IsSuccess: true } or { Error: { IsTransport: false, Code: not BackendErrorCode.Unavailable } } => (LocaleKey?)null,
                    { Error.IsUntrusted: true } => "loading_txt_untrusted",
                    _ => "loading_txt_no_answer",
                };
            }
            if (missing is not { } reason)
                break;
            if (told != reason)
                LoadingNotifier.Notify(reason);
            told = reason;
            yield return Engine.Wait.RealSeconds(Pause);
        }
        if (told != null)
            LoadingNotifier.Notify("loading_txt_load");
        Complete();
    }
}
