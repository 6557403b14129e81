using ContentSchema;
using Engine;

// Writes content/content.xsd anew, so that an editor completes templates and scenes: dotnet run --project tools/ContentSchema
using var loop = new GameLoop();
_ = Desktop.Gallery.FirstPage;
var file = Path.Combine(loop.Assets.ContentFolder, "content.xsd");
new Schema().Build().Save(file);
Console.WriteLine($"{file} knows {ContentTypes.All.Count()} classes.");
