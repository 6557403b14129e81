using System.Net;
using System.Text.Json.Nodes;

namespace Shared;

/// <summary>Plays the service at the other end: remembers what it is sent, and gives its answers in turn, the last one for ever.</summary>
public sealed class FakeService(params (HttpStatusCode Status, string Answer)[] answers) : HttpMessageHandler
{
    private readonly Queue<(HttpStatusCode Status, string Answer)> answers = new(answers);
    private readonly List<string> bodies = [];

    public string[] Bodies
    {
        get { lock (bodies) return [.. bodies]; }
    }

    /// <summary>"name value tag=value …" of each metric sample, in the order of the alphabet: samples may overtake each other.</summary>
    public string[] Samples => [.. Bodies.Select(Describe).Order(StringComparer.Ordinal)];

    /// <summary>Set while requests are to stay without an answer.</summary>
    public bool IsSilent { get; set; }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        var body = await request.Content!.ReadAsStringAsync(cancellationToken);
        lock (bodies) bodies.Add(body);
        if (IsSilent) await Task.Delay(Timeout.Infinite, cancellationToken);
        lock (bodies)
        {
            var (status, answer) = answers.Count > 1 ? answers.Dequeue() : answers.Peek();
            var content = new StringContent(answer);
            content.Headers.Remove("Content-Type");
            content.Headers.TryAddWithoutValidation("Content-Type", "text/html; charset=unheard-of");
            return new HttpResponseMessage(status) { Content = content };
        }
    }

    private static string Describe(string body)
    {
        var sample = JsonNode.Parse(body)!["events"]![0]!;
        var instance = sample["instances"]![0]!;
        var tags = (instance["tags"] as JsonArray ?? []).Select(tag => $" {tag!["tagName"]}={tag["tagVal"]}");
        return $"{sample["name"]} {instance["value"]}{string.Concat(tags)}";
    }
}
