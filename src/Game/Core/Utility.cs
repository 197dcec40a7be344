namespace Game.Core;

/// <summary>Fetches small texts from the web.</summary>
public static class Utility
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(400);

    /// <summary>The answer's text. A request that fails, fails the task.</summary>
    public static async Task<string> GetData(string url)
    {
        using var client = new HttpClient { Timeout = patience, MaxResponseContentBufferSize = 1 << 24 };
        return await client.GetStringAsync(url);
    }
}
