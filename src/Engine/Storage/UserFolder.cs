namespace Engine.Storage;

/// <summary>The folder for this user's progress and settings, by each system's convention.</summary>
public static class UserFolder
{
    /// <summary>XDG data home on Linux, Application Support on macOS, the roaming data folder on Windows.</summary>
    public static string Default(string game)
    {
        var data = Environment.GetFolderPath(
            OperatingSystem.IsWindows() ? Environment.SpecialFolder.ApplicationData : Environment.SpecialFolder.LocalApplicationData,
            Environment.SpecialFolderOption.DoNotVerify);
        return Path.Combine(data.Length > 0 ? data : Path.GetTempPath(), game);
    }
}
