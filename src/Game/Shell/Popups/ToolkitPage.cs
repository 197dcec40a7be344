using System.Text.Json;
using Engine.Input;
using Engine.Interface;
using Game.Core.Data.Toolkit;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>
/// Where developers pack, encipher and digest texts, and turn packed and enciphered ones back. It also packs letters for
/// the remote settings: written as "Title | Text", or "Title | Text | item amount" for one with a gift, they become the
/// value of "Inbox" there. It stands on the wall of popups.
/// </summary>
public sealed class ToolkitPage : SinglePanel<ToolkitPage>
{
    enum Work { Compress, Encrypt, Hash, HMac, Letter }

    public TextField input = null!, output = null!;
    public DropDown work = null!, algorithm = null!;
    public Label convertText = null!, backText = null!;

    /// <summary>For trying things out only.</summary>
    public string secretKey = "", saltKey = "";

    Work Chosen => (Work)work.Value;

    public void SetUp()
    {
        work.SetOptions(Enum.GetNames<Work>());
        ChangeWork();
        Show();
    }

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

    public void Convert() => Try(text => Chosen switch
    {
        Work.Compress => CompressService.Compress((CompressType)algorithm.Value, text),
        Work.Encrypt => EncryptionService.Encrypt((EncryptionType)algorithm.Value, secretKey, saltKey, text),
        Work.Letter => CompressService.Compress(Letter(text)),
        _ => Digest(text),
    });

    public void TurnBack() => Try(text => Chosen switch
    {
        Work.Compress or Work.Letter => CompressService.Decompress(text),
        Work.Encrypt => EncryptionService.Decrypt((EncryptionType)algorithm.Value, secretKey, saltKey, text) ?? "The digest does not fit.",
        _ => Digest(text),
    });

    string Digest(string text) =>
        Chosen == Work.Hash ? HashService.Hash((HashType)algorithm.Value, text) : HMacService.HMac((HMacType)algorithm.Value, secretKey, text);

    /// <summary>What was typed wrongly is told in place of the answer.</summary>
    void Try(Func<string, string> convert)
    {
        try { output.SetSilently(convert(input.Text)); }
        catch (Exception error) when (error is not OutOfMemoryException) { output.SetSilently(error.Message); }
    }

    /// <summary>The letters of a player's inbox as the remote settings deliver them, here a single one.</summary>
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

    /// <summary>The answer becomes the next question.</summary>
    public void TakeOver() => input.SetSilently(output.Text);
}
