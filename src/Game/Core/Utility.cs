namespace Game.Core;

/// <summary>Downloads small texts.</summary>
public static class Utility
{
    static readonly TimeSpan timeout = TimeSpan.FromSeconds(400);

    /// <summary>The text at an address. Throws if the request fails.</summary>
    public static async Task<string> GetData(string url)
    {
        using var client = new HttpClient { Timeout = timeout, MaxResponseContentBufferSize = 1 << 24 };
        return await client.GetStringAsync(url);
    }
}
