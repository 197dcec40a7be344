/*
 * Turns a text into a digest, with a key in HMacService and without one in HashService.
 * EncryptionService puts the SHA-256 digest before its encrypted text and compares it exactly, so
 * another default algorithm or letter case would make it reject texts encrypted earlier.
 */
using System.Security.Cryptography;
using System.Text;

namespace Game.Core.Data.Toolkit;

public enum HashType { MD5, SHA_256, SHA_512 }

public enum HMacType { HMAC_MD5, HMAC_SHA_256, HMAC_SHA_512 }

/// <summary>Hashes of texts (as UTF-8) in lower-case hexadecimal digits.</summary>
public static class HashService
{
    public static string Hash(string text) => Hash(HashType.SHA_256, text);

    public static string Hash(HashType type, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        // Two digits per byte: 32 characters for MD5, 64 for SHA-256, 128 for SHA-512.
        return Convert.ToHexStringLower(type switch
        {
            HashType.MD5 => MD5.HashData(bytes),
            HashType.SHA_256 => SHA256.HashData(bytes),
            HashType.SHA_512 => SHA512.HashData(bytes),
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        });
    }
}

/// <summary>Hashes that can only be calculated with the key.</summary>
public static class HMacService
{
    public static string HMac(HMacType type, string key, string text)
    {
        // The key counts as plain text: a hexadecimal or Base64 key is not decoded first.
        var (secret, bytes) = (Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(text));
        return Convert.ToHexStringLower(type switch
        {
            HMacType.HMAC_MD5 => HMACMD5.HashData(secret, bytes),
            HMacType.HMAC_SHA_256 => HMACSHA256.HashData(secret, bytes),
            HMacType.HMAC_SHA_512 => HMACSHA512.HashData(secret, bytes),
            _ => throw new ArgumentOutOfRangeException(nameof(type)),
        });
    }
}
