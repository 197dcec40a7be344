using System.Text.Json;
using System.Xml;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>Copies files that the game reads unchanged, and deletes copies of removed files. XML and JSON files must be well formed.</summary>
sealed class CopyStep(string folder, params string[] endings) : IContentStep
{
    /// <summary>Allows comments and trailing commas.</summary>
    public static readonly JsonDocumentOptions Lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public string Folder => folder;
    public IEnumerable<string> Code => ["ContentBuilder"];

    public void Run(Packing packing)
    {
        var target = Path.Combine(packing.Output, folder);
        var gone = Directory.Exists(target) ? Directory.GetFiles(target, "*", SearchOption.AllDirectories).ToHashSet() : [];
        foreach (var file in packing.Files(folder).Where(file => endings.Contains(Path.GetExtension(file))))
        {
            var copy = Path.GetFullPath(Path.Combine(packing.Output, Path.GetRelativePath(packing.Source, file)));
            gone.Remove(copy);
            if (!IsWellFormed(file, packing)) continue;
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
        foreach (var file in gone) File.Delete(file);
    }

    /// <summary>Also reports the mistake in an XML or JSON file that is not well formed.</summary>
    static bool IsWellFormed(string file, Packing packing)
    {
        try
        {
            if (Path.GetExtension(file) == ".json") JsonDocument.Parse(File.ReadAllText(file), Lenient).Dispose();
            else if (Path.GetExtension(file) is ".xml" or ".tmx" or ".tsx") XDocument.Load(file);
        }
        catch (JsonException error)
        {
            packing.Problem(file, (int)(error.LineNumber ?? 0) + 1, error.Message);
            return false;
        }
        catch (XmlException error)
        {
            packing.Problem(file, error.LineNumber, error.Message);
            return false;
        }
        return true;
    }
}
