/*
 * Builds up a cloud call step by step before it is executed. WithPayload turns a description with
 * a typed argument into a call that can be sent; the other methods change that same call and
 * return it in its own type, so the chain can go on. All of it belongs before execution, because
 * the request is written once and reused for each attempt.
 */
using System.Text.Json;
using Mercavia.Services;

namespace Mercavia;

/// <summary>What can be said about a call, in a chain that ends in <see cref="IGameService.ExecuteCloudScript"/>.</summary>
public static class CloudScriptExtensions
{
    public static CloudScript<TReply> WithPayload<TArgument, TReply>(this CloudScript<TArgument, TReply> script, TArgument payload) =>
        new(script.Name) { Payload = Write(payload), IsOrder = script.IsOrder };

    /// <summary>
    /// Chosen over the method above when the reply type is Nothing, because its parameter is more
    /// specific; the result has no reply to parse.
    /// </summary>
    public static CloudScript WithPayload<TArgument>(this CloudScript<TArgument, Nothing> script, TArgument payload) =>
        new(script.Name) { Payload = Write(payload), IsOrder = script.IsOrder };

    static JsonElement Write<TArgument>(TArgument payload) => JsonSerializer.SerializeToElement(payload, BackendJson.Arguments);

    extension<TScript>(TScript script)
        where TScript : CloudScript
    {
        /// <summary>Makes the backend prove that the answer is its own.</summary>
        public TScript WithSecretHash()
        {
            script.RandomHashSeed = RandomStringGenerator.GenerateNewString(8);
            return script;
        }

        // Counts the repeats after the first try: with 5, a call that never gets through is sent
        // six times. It has no effect on an order, whose CanRetry stays false.
        public TScript MakeSeveralAttempts(uint attempts = 5)
        {
            script.Attempts = attempts;
            return script;
        }

        public TScript AlwaysRetry()
        {
            script.RetriesAlways = true;
            return script;
        }

        // Doesn't ask for the reply, so on its own it also runs when the payload is empty or
        // unreadable.
        public TScript OnSuccess(Action callback)
        {
            script.AddSuccess(callback);
            return script;
        }

        public TScript OnFailure(Action<string> callback)
        {
            script.AddFailure(callback);
            return script;
        }

        public TScript OnFailure(Action callback) => script.OnFailure(_ => callback());

        /// <summary>The backend couldn't be reached, and no attempt is left.</summary>
        public TScript OnPlayFabError(Action<BackendError> callback)
        {
            script.AddPlayFabError(callback);
            return script;
        }

        public TScript OnAnyResult(Action callback) => script.OnSuccess(callback).OnFailure(callback);
    }
}
