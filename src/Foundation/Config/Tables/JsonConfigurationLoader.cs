/*
 * Joins the base loader to JSON parsing, over the file reader it is given.
 */
namespace Foundation.Config;

public sealed class JsonConfigurationLoader(IFileReader reader) : BaseConfigurationLoader(new JsonDataParser(), reader);
