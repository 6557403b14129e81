using System.Net.Http.Headers;
using System.Text;
using System.Text.Json;

namespace Foundation.Net;

/// <summary>Builds requests to the request service: JSON, signed with the installed settings. Whoever asks for one sends it.</summary>
public static class ZoWebRequestServiceHelpers
{
    /// <summary>Empty until a run that can reach the service sets its own.</summary>
    public static IWebRequestAuthSettings WebRequestSettings { get; set; } = new TamsorelAuth();

    public static HttpClient Client { get; } = new() { Timeout = TimeSpan.FromSeconds(20) };

    /// <param name="arguments">Sections, each with its arguments: texts and numbers.</param>
    public static string GenerateRequestBody(Dictionary<string, Dictionary<string, object>> arguments) => JsonSerializer.Serialize(arguments);

    /// <exception cref="AuthTokenMissingException">Nobody has said who asks.</exception>
    public static HttpRequestMessage CreateEngineWebRequest(string url, string message)
    {
        var token = CreateAuthToken(WebRequestSettings.AuthUsername, WebRequestSettings.AuthPassword);
        return new HttpRequestMessage(HttpMethod.Post, url)
        {
            Content = new StringContent(message, new MediaTypeHeaderValue("application/json")),
            Headers = { Authorization = new AuthenticationHeaderValue("Basic", token) },
        };
    }

    public static string CreateAuthToken(string? username, string? password) =>
        string.IsNullOrEmpty(username) || string.IsNullOrEmpty(password)
            ? throw new AuthTokenMissingException()
            : Convert.ToBase64String(Encoding.UTF8.GetBytes($"{username}:{password}"));
}

public sealed class AuthTokenMissingException()
    : Exception("Please set ZoWebRequestServiceHelpers.WebRequestSettings with correct username & password to be able to make a web request!");
