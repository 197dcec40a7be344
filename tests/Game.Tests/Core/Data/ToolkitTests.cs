/*
 * Checks the helpers for compression, encryption, hashing, text, addresses and device identifiers.
 * Each test stands alone: some go there and back again, others compare with known results.
 */
using Game.Core;
using Game.Core.Data.Toolkit;

namespace Game.Tests.Core.Data;

public class ToolkitTests
{
    [Theory]
    [InlineData("")]
    [InlineData("Zeduz & Rovo: ưu đãi, ข้อเสนอ, 特典")]
    public void Compressed_or_encrypted_text_is_restored_unchanged(string text)
    {
        Assert.Equal(text, CompressService.Decompress(CompressService.Compress(text)));
        // Goes through every EncryptionType, so a newly added one is tested without a change here.
        foreach (var type in Enum.GetValues<EncryptionType>())
        {
            var cipher = EncryptionService.Encrypt(type, "secret", "long salt", text);
            Assert.Equal(text, EncryptionService.Decrypt(type, "secret", "long salt", cipher));
        }
    }

    [Fact]
    public void Encrypted_text_with_a_wrong_digest_is_rejected()
    {
        var cipher = EncryptionService.Encrypt(EncryptionType.AES_CBC_SHA_256, "secret", "long salt", "text");
        // Swaps the first character for one that surely differs, leaving the length and the rest
        // intact.
        var wrong = (cipher[0] == '0' ? '1' : '0') + cipher[1..];
        Assert.Null(EncryptionService.Decrypt(EncryptionType.AES_CBC_SHA_256, "secret", "long salt", wrong));
        // A salt that is too short is a caller's mistake and throws, whereas a failed decryption
        // returns null.
        Assert.ThrowsAny<ArgumentException>(static () => EncryptionService.Encrypt(EncryptionType.AES_CBC, "secret", "short", "text"));
    }

    [Fact]
    public void Decompression_stops_at_its_size_limit()
    {
        // Three million equal letters compress to very little, so the limit must apply to the
        // output and not to the input.
        var bomb = CompressService.Compress(new string('x', 3_000_000));
        Assert.Throws<InvalidDataException>(() => CompressService.Decompress(CompressType.GZIP, bomb, maxBytes: 1_000_000));
    }

    [Theory]
    [InlineData(HashType.MD5, "900150983cd24fb0d6963f7d28e17f72")]
    [InlineData(HashType.SHA_256, "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad")]
    public void Hashes_match_published_examples(HashType type, string digest) => Assert.Equal(digest, HashService.Hash(type, "abc"));

    [Fact]
    public void Keyed_hash_matches_a_published_example() => Assert.Equal(
        "f7bc83f430538424b13298e6aa6fb143ef4d59a14946175997479dbc2d1a3cd8",
        HMacService.HMac(HMacType.HMAC_SHA_256, "key", "The quick brown fox jumps over the lazy dog"));

    /// <summary>
    /// Zero has no numeral and gives an empty text; numbers below 0 or above 3999 give "?". 1994 is
    /// M, CM, XC and IV.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(4, "IV")]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    [InlineData(4000, "?")]
    [InlineData(-1, "?")]
    public void Numbers_are_written_in_Roman_numerals(int number, string text) => Assert.Equal(text, GameUtility.ToRoman(number));

    /// <summary>
    /// Capitals after a letter stand for its marks, with the tone last: "ỡ" becomes "oWX" and "ế"
    /// becomes "eeS". A mark with no letter before it stays as it is.
    /// </summary>
    [Theory]
    [InlineData("Tiếng", "TieeSng")]
    [InlineData("đá Đà", "daS DaF")]
    [InlineData("Ưỡn ngựa", "UWoWXn nguWJa")]
    [InlineData("te\u0302\u0301", "teeS")]   // with combining marks
    [InlineData("\u0302, ok 7", "\u0302, ok 7")]
    public void Vietnamese_is_spelt_with_plain_letters(string text, string spelt) => Assert.Equal(spelt, new string(GameUtility.UTF8NKD(text)));

    /// <summary>
    /// Slashes at the ends of the address and of the parts must neither double nor go missing.
    /// </summary>
    [Theory]
    [InlineData("http://a.test/", "http://a.test/b/c/d")]
    [InlineData("http://a.test/x", "http://a.test/x/b/c/d")]
    public void Parts_of_an_address_are_joined_by_single_slashes(string address, string joined) =>
        Assert.Equal(joined, new Uri(address).Append("/b/", "c/d").AbsoluteUri);

    [Fact]
    public void Device_identifier_is_the_same_on_every_call()
    {
        var id = GameUtility.generateDeviceUniqueIdentifier(oldBehavior: false);

        Assert.Matches("^[0-9a-f]{32}$", id);
        Assert.Equal(id, GameUtility.generateDeviceUniqueIdentifier(oldBehavior: false));
    }
}
