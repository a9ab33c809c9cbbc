using System.Text.Json;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Writes into a channel of a chat, where people read. The game itself never does: servers tell their operators so.</summary>
/// <param name="webHookUrl">Where the chat takes messages. Who knows it can write there, so it stands in no log.</param>
/// <param name="complain">Told of what doesn't get through.</param>
public sealed class DiscordBot(Http http, string webHookUrl, Action<string> complain)
{
    /// <summary>In milliseconds.</summary>
    public const int Timeout = 5000;

    public const int SuccessCode = 204;

    public const string ContentHeader = "application/json",
        ContentKey = "content";

    static readonly Dictionary<string, string> Headers = new() { ["Content-Type"] = ContentHeader, ["User-Agent"] = "Mercavia" };

    public string WebHookUrl { get; } = webHookUrl;

    /// <summary>The chat reads marks and mentions in the message.</summary>
    public async Task<HttpResult> SendMessage(string message, Action? onSuccess = null, Action? onFailure = null)
    {
        byte[] body = JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, string> { [ContentKey] = message });
        var answer = await http.Post(WebHookUrl, body, Headers, TimeSpan.FromMilliseconds(Timeout));
        if (answer.Status == SuccessCode)
            onSuccess?.Invoke();
        else
        {
            complain(
                answer.Status > 0
                    ? $"Failed to send a message to discord, response code: {answer.Status}"
                    : $"Failed to send a message to discord: {answer.Error}"
            );
            onFailure?.Invoke();
        }
        return answer;
    }
}
