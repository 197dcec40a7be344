using System.Runtime.InteropServices;

namespace Engine.Text;

/// <summary>The language that this user's system speaks. The game itself formats numbers alike everywhere, so .NET's own culture cannot tell.</summary>
public static partial class SystemLanguage
{
    const int LongestName = 85;   // characters, as the system defines it

    /// <summary>As "pt-BR" or "zh_TW.UTF-8"; empty if the system does not say.</summary>
    public static string Name => OperatingSystem.IsWindows() ? AskWindows() : AskEnvironment();

    static string AskEnvironment()
    {
        foreach (var variable in (ReadOnlySpan<string>)["LC_ALL", "LC_MESSAGES", "LANG"])
            if (Environment.GetEnvironmentVariable(variable) is { Length: > 0 } name) return name;
        return "";
    }

    static string AskWindows()
    {
        var name = new char[LongestName];
        var length = GetUserDefaultLocaleName(name, name.Length);
        return length > 1 ? new string(name, 0, length - 1) : "";   // the last character ends the text
    }

    [LibraryImport("kernel32.dll", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int GetUserDefaultLocaleName([Out] char[] name, int size);
}
