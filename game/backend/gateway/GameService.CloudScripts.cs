/*
 * Runs cloud functions from the call to its callbacks. ExecuteCloudScript waits for a login if
 * need be, gets the server's time and stamps the call; Send puts it on the wire and repeats it
 * while the backend can't be reached; Take reads the answer and picks success or failure. Errors
 * of the connection may be retried, but whatever the function itself answers is final.
 */
using System.Globalization;
using System.Text.Json;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Cloud functions.</summary>
public sealed partial class GameService
{
    static readonly string Tag = "#cloud.script".Highlight("yellow", true);

    readonly ScriptVersionRequester _scriptVersionRequester = new(context);

    public event EventHandler<string>? CloudScriptFailed;

    public Task<CloudScriptSettings> GetCloudScriptRevisionAsync() => _scriptVersionRequester.GetCloudScriptRevisionAsync();

    public void ExecuteCloudScript(CloudScript script)
    {
        // A session key alone is enough to go on, so calls can be made while the login is still
        // under way. Without either, the whole method runs again after the login and so stamps the
        // call with the new session.
        if (!IsLoggedIn && string.IsNullOrEmpty(SessionKey))
        {
            Log.Warning($"{Tag} [{script.Name}] => executing while not logged in. adding to event");
            this.ExecuteAfterLogin(() => ExecuteCloudScript(script));
            return;
        }
        GetServerTime(time =>
        {
            // Session, platform and time have to be set before Send, which writes them into the
            // request's argument. A later change to the script wouldn't reach the backend.
            script.Session = SessionKey;
            script.SetPlatform(SocialType.Google);
            script.SetServerTime(time);
            Send(script);
        });
    }

    async void Send(CloudScript script)
    {
        string line = $"{Tag} [{script.Name}] => ";
        var revision = await GetCloudScriptRevisionAsync();
        // One request for all attempts: the backend knows it again, and does nothing twice.
        var request = new RunFunction(script.Name, script.Argument)
        {
            RevisionSelection = revision.Option.ToString(),
            SpecificRevision = revision.SpecificRevision,
        };
        while (true)
        {
            Log.Info(script.Payload is { } payload ? $"{line}executing\n{payload}\n" : line + "executing");
            // Orders go through their own sender, with name and payload together as the second
            // argument; all other calls go straight to the client.
            var result = script.IsOrder ? await Orders.Send(request, script.Name + script.Payload) : await Client.Send(request);
            // An order is answered to the same player only.
            if (script.Session != SessionKey && !script.IsOrder)
            {
                Log.Warning(line + "the answer comes too late: somebody else signs in");
                script.Fail("Another session has begun");
                return;
            }
            if (result.IsSuccess)
            {
                Take(script, result.Value, line);
                return;
            }
            Log.Error($"{line}got PlayFab error while performing: {result.Error.Code}\n{result.Error.Message}\n");
            // Runs before an attempt is used up, so the handler hears whether this very failure
            // will be followed by another try. With one attempt left the answer is yes; after
            // UseAttempt it is zero, and the next failure ends the loop.
            PlayFabErrorHandler.Process(result.Error, script.CanRetry);
            if (!script.CanRetry)
            {
                script.Fail(result.Error);
                return;
            }
            await Task.Delay(Config.CloudScriptRetryDelay, World.Time);
            script.UseAttempt();
        }
    }

    void Take(CloudScript script, FunctionReply reply, string line)
    {
        // The function didn't run to its end. Send returns after Take, so this isn't retried, and
        // Error stays null because only the text is passed on.
        if (reply.Failure is { } failure)
        {
            string error = $"{failure.Error}: {failure.Message}";
            Log.Error($"{line}error: {error}");
            script.Fail(error);
            return;
        }
        if (string.IsNullOrEmpty(reply.Result))
        {
            Log.Info(line + "executed");
            // An empty result is a success for a call without a reply, but a typed call that wants
            // its reply turns the empty text into a failure.
            script.Response("");
            return;
        }
        CloudScriptResponse response;
        try
        {
            response = BackendJson.Read<CloudScriptResponse>(reply.Result);
        }
        catch (JsonException e)
        {
            Log.Error($"{line}answered with something else: {e.Message}");
            script.Fail("The answer can't be read.");
            return;
        }
        if (!string.IsNullOrEmpty(response.Error))
        {
            Log.Error($"{line}failed with error: {response.Error}");
            // The event is raised before the script's own failure callbacks, and only for refusals
            // that the function itself reports.
            CloudScriptFailed?.Invoke(this, response.Error);
            script.Fail(response.Error);
        }
        else if (
            script.RandomHashSeed is { } seed
            && response.SecretHash != CheckValues.OfReply(seed, SessionKey ?? "").ToString(CultureInfo.InvariantCulture)
        )
        {
            Log.Error(line + "failed to validate secret hash");
            CriticalErrorHandler.FatalAccountErrorVariable.Value = true;
            CriticalErrorHandler.ShutdownGame();
        }
        else
        {
            Log.Info($"{line}executed with response: {(script.IsSecret ? "***" : response.PayloadJson)}");
            script.Response(response.PayloadJson ?? "");
        }
    }
}
