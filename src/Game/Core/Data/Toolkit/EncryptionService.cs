using System.Security.Cryptography;
using System.Text;

namespace Game.Core.Data.Toolkit;

/// <summary>Both encrypt with AES. SHA_256 adds a hash of the text, by which decrypting notices changes.</summary>
public enum EncryptionType { AES_CBC_SHA_256, AES_CBC }

/// <summary>
/// Encrypts texts into texts. Key and initialisation vector both follow from the two key texts, so equal texts give equal
/// results: enough to make a text unreadable at a glance, but not to protect secrets.
/// </summary>
public static class EncryptionService
{
    const int KeyIterations = 100;
    const int BlockSize = 16, ShortestSalt = 8;   // bytes
    const char Delimiter = '.';   // between the hash and the encrypted text

    /// <summary>With <see cref="EncryptionType.AES_CBC_SHA_256"/>, the result begins with the text's hash.</summary>
    public static string Encrypt(EncryptionType type, string secretKey, string saltKey, string text)
    {
        RequireKnown(type);
        using var aes = CreateCipher(secretKey, saltKey, out var start);
        var cipher = Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(text), start));
        return type == EncryptionType.AES_CBC ? cipher : HashService.Hash(text) + Delimiter + cipher;
    }

    /// <summary>Returns null if the text does not match the hash it came with. Throws if it cannot be decrypted.</summary>
    public static string? Decrypt(EncryptionType type, string secretKey, string saltKey, string text)
    {
        RequireKnown(type);
        using var aes = CreateCipher(secretKey, saltKey, out var start);
        if (type == EncryptionType.AES_CBC) return Plain(text);

        var parts = text.Split(Delimiter, StringSplitOptions.RemoveEmptyEntries);
        if (parts.Length < 2) throw new FormatException("the text has no hash");
        var plain = Plain(parts[1]);
        return HashService.Hash(plain) == parts[0] ? plain : null;

        string Plain(string cipher) => Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(cipher), start));
    }

    /// <param name="start">The initialisation vector.</param>
    static Aes CreateCipher(string secretKey, string saltKey, out byte[] start)
    {
        var salt = Encoding.UTF8.GetBytes(saltKey);
        if (salt.Length < ShortestSalt) throw new ArgumentException($"the salt needs {ShortestSalt} bytes or more", nameof(saltKey));
        var material = Rfc2898DeriveBytes.Pbkdf2(Encoding.UTF8.GetBytes(secretKey), salt, KeyIterations, HashAlgorithmName.SHA1, 2 * BlockSize);
        start = material[BlockSize..];
        var aes = Aes.Create();
        aes.Key = material[..BlockSize];
        return aes;
    }

    static void RequireKnown(EncryptionType type)
    {
        if (!Enum.IsDefined(type)) throw new ArgumentOutOfRangeException(nameof(type));
    }
}
