namespace Game.Core;

/// <summary>Downloads small texts.</summary>
public static class Utility
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(400);

    /// <summary>Downloads the text at a web address. Throws if the request fails or the text has more than 16 MB.</summary>
    public static async Task<string> GetData(string url)
    {
        using var client = new HttpClient { Timeout = timeout, MaxResponseContentBufferSize = 1 << 24 };
        return await client.GetStringAsync(url);
    }
}
