using SDL;

namespace Desktop;

/// <summary>The player's preferred languages as set in the system, like "pt-BR" or "zh_TW.UTF-8", the first choice first.</summary>
static unsafe class SystemLanguages
{
    /// <summary>On Linux, other programs read these first, in this order.</summary>
    static readonly string[] variables = ["LANGUAGE", "LC_ALL", "LC_MESSAGES"];

    public static string[] Read()
    {
        var wanted = new List<string>();
        if (OperatingSystem.IsLinux())
            foreach (var variable in variables)
                wanted.AddRange((Environment.GetEnvironmentVariable(variable) ?? "").Split(':'));

        int count;
        var known = SDL3.SDL_GetPreferredLocales(&count);
        if (known == null) return [.. wanted];
        for (var i = 0; i < count; i++) wanted.Add($"{SDL3.PtrToStringUTF8(known[i]->language)}-{SDL3.PtrToStringUTF8(known[i]->country)}");
        SDL3.SDL_free(known);
        return [.. wanted];
    }
}
