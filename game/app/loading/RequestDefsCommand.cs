/*
 * Makes one request out of the properties of DefData and puts each answer back into the property
 * of that name. On success the definitions go into the context and their links into Config, then
 * the OnSuccess callbacks run and the command completes. On failure a DefData with its defaults
 * goes into the context and the command completes as well, but no callback runs.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Mercavia;

/// <summary>Asks the backend for its definitions. When it can't tell them, the defaults hold.</summary>
sealed class RequestDefsCommand(IContext context) : Command(context)
{
    Action<IReadOnlyDefs>? _onSuccess;

    /// <summary>
    /// Callbacks add up and run in the order they were given. Add them before the command is
    /// executed, or the answer may come first.
    /// </summary>
    public RequestDefsCommand OnSuccess(Action<IReadOnlyDefs> callback)
    {
        _onSuccess += callback;
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        // The JSON names of the properties serve as the keys, so a new property in DefData is
        // asked for and read without a change here.
        var contract = (JsonObjectContract)JsonParser.Serializer.ContractResolver.ResolveContract(typeof(DefData));
        new RequestManyTitleDataCommand(Context)
            .WithKeys(contract.Properties.Where(property => !property.Ignored).Select(property => property.PropertyName!))
            .OnSuccess(texts =>
            {
                var defs = Read(contract, texts);
                // Registered before the callbacks and Complete, so that whatever they set going
                // finds the definitions there.
                Context.Add<IReadOnlyDefs>(() => defs);
                // Those that the backend doesn't name stay as the player's own file has them.
                foreach (
                    var (key, address) in new[]
                    {
                        ("discordUrl", defs.Links?.DiscordUrl),
                        ("termsOfUseUrl", defs.Links?.TermsOfUseUrl),
                        ("privacyPolicyUrl", defs.Links?.PrivacyPolicyUrl),
                    }
                )
                    if (address != null)
                        Config.AppendValue(key, address);
                _onSuccess?.Invoke(defs);
                Complete();
            })
            .OnFailure(() =>
            {
                Log.Error("failed to request defs");
                var defs = new DefData();
                Context.Add<IReadOnlyDefs>(() => defs);
                Complete();
            })
            .Execute();
    }

    DefData Read(JsonObjectContract contract, IReadOnlyDictionary<string, string> texts)
    {
        var defs = new DefData();
        foreach (var (key, text) in texts)
        {
            // Names must match to the letter, case included; a key without a property is skipped.
            if (contract.Properties.GetProperty(key, StringComparison.Ordinal) is not { } property)
                continue;
            // Caught inside the loop, so that one unreadable text costs only its own property and
            // the others are still read.
            try
            {
                // A text that yields null leaves the default in place.
                if (JsonParser.Deserialize(text, property.PropertyType!) is { } value)
                    property.ValueProvider!.SetValue(defs, value);
            }
            catch (JsonException e)
            {
                Log.Error($"The backend's {key} can't be read, its default holds: {e.Message}");
            }
        }
        return defs;
    }
}
