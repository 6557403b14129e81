using Microsoft.AspNetCore.Http;

namespace LocalServer.Web;

/// <summary>The company's pages. "terms.de.html" is the German one beside "terms.html": readers get the language that their browser asks for.</summary>
internal sealed class Pages(string folder)
{
    private const string WrittenIn = "en";

    public IResult Show(string page, HttpRequest request)
    {
        var translations = Directory.GetFiles(folder, $"{page}.*.html").ToDictionary(file => Path.GetFileName(file).Split('.')[^2]);
        translations[WrittenIn] = Path.Combine(folder, page + ".html");
        var language = request.GetTypedHeaders().AcceptLanguage.OrderByDescending(wanted => wanted.Quality ?? 1)
            .Select(wanted => wanted.Value.ToString().Split('-')[0].ToLowerInvariant()).FirstOrDefault(translations.ContainsKey, WrittenIn);
        return File.Exists(translations[language]) ? Results.File(translations[language], "text/html; charset=utf-8") : Results.NotFound();
    }
}
