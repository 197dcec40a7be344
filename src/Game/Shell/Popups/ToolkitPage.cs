using System.Text.Json;
using Engine.Input;
using Engine.Interface;
using Game.Core.Data.Toolkit;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>
/// Lets developers compress, encrypt and hash texts, and decompress and decrypt them. Also creates inbox messages for the
/// remote settings: "Title | Text", or "Title | Text | item amount" with a gift, becomes a value for their key "Inbox".
/// Opened from the popup gallery.
/// </summary>
public sealed class ToolkitPage : SinglePanel<ToolkitPage>
{
    /// <summary>What the page can do. A letter is an inbox message for the remote settings.</summary>
    enum Work { Compress, Encrypt, Hash, HMac, Letter }

    public TextField input = null!, output = null!;
    public DropDown work = null!, algorithm = null!;

    public Label convertText = null!;   // caption of the button that converts the input
    public Label backText = null!;   // caption of the button that converts it back

    /// <summary>To try encryption and hashes on this page. The game does not use them.</summary>
    public string secretKey = "", saltKey = "";

    Work Chosen => (Work)work.Value;

    public void SetUp()
    {
        work.SetOptions(Enum.GetNames<Work>());
        ChangeWork();
        Show();
    }

    /// <summary>Adapts captions and algorithms to the chosen kind of work.</summary>
    public void ChangeWork()
    {
        (convertText.Text, backText.Text) = Chosen switch
        {
            Work.Compress => ("Compress", "Decompress"),
            Work.Encrypt => ("Encrypt", "Decrypt"),
            Work.Letter => ("Pack", "Unpack"),
            var digest => (digest.ToString(), digest.ToString()),
        };
        algorithm.SetOptions(Chosen switch
        {
            Work.Encrypt => Enum.GetNames<EncryptionType>(),
            Work.Hash => Enum.GetNames<HashType>(),
            Work.HMac => Enum.GetNames<HMacType>(),
            _ => Enum.GetNames<CompressType>(),
        });
        algorithm.SetSilently(0);
    }

    public void Convert() => ShowResult(text => Chosen switch
    {
        Work.Compress => CompressService.Compress((CompressType)algorithm.Value, text),
        Work.Encrypt => EncryptionService.Encrypt((EncryptionType)algorithm.Value, secretKey, saltKey, text),
        Work.Letter => CompressService.Compress(Letter(text)),
        _ => Digest(text),
    });

    /// <summary>Converts the input back. Hashes cannot be converted back, so they are computed again.</summary>
    public void TurnBack() => ShowResult(text => Chosen switch
    {
        Work.Compress or Work.Letter => CompressService.Decompress(text),
        Work.Encrypt => EncryptionService.Decrypt((EncryptionType)algorithm.Value, secretKey, saltKey, text) ?? "The digest does not fit.",
        _ => Digest(text),
    });

    /// <summary>The hash of a text, with or without the secret key.</summary>
    string Digest(string text) =>
        Chosen == Work.Hash ? HashService.Hash((HashType)algorithm.Value, text) : HMacService.HMac((HMacType)algorithm.Value, secretKey, text);

    /// <summary>Shows the converted input, or the error in its place.</summary>
    void ShowResult(Func<string, string> convert)
    {
        try { output.SetSilently(convert(input.Text)); }
        catch (Exception error) when (error is not OutOfMemoryException) { output.SetSilently(error.Message); }
    }

    /// <summary>An inbox with one message, in the format of the remote settings.</summary>
    static string Letter(string line)
    {
        const int Plain = 0, Gift = 2;
        var parts = line.Split('|', StringSplitOptions.TrimEntries);
        if (parts.Length is < 2 or > 3) throw new FormatException("Write: Title | Text, or Title | Text | item amount");
        var gift = parts.ElementAtOrDefault(2)?.Split(' ') is [var item, var amount]
            ? JsonSerializer.Serialize(new { rewards = new[] { new { id = item, amount = int.Parse(amount) } } })
            : parts.Length == 3 ? throw new FormatException("Write a gift as: item amount") : "";
        var letter = new { id = Guid.NewGuid().ToString(), tui = "", t = parts[0], m = parts[1], type = gift == "" ? Plain : Gift, pl = gift };
        return JsonSerializer.Serialize(new { inboxes = new[] { letter } });
    }

    public void Copy() => Clipboard.Text = output.Text;

    /// <summary>Copies the result into the input field.</summary>
    public void TakeOver() => input.SetSilently(output.Text);
}
