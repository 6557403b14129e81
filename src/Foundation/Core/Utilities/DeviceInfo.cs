namespace Foundation.Core;

public static class DeviceInfo
{
    /// <summary>"en-US"</summary>
    public static string GetSystemLanguage() => Engine.App.Locale.Length == 0 ? "en" : Engine.App.Locale.Replace('_', '-');
}
