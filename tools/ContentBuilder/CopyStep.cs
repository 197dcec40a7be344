using System.Xml;
using System.Xml.Linq;

namespace ContentBuilder;

/// <summary>Content that the game reads as it is: copied where it changed, removed where it is gone. XML must be well formed.</summary>
sealed class CopyStep(string folder, params string[] endings) : IContentStep
{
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
            if (!IsSound(file, packing)) continue;
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy, overwrite: true);
        }
        foreach (var file in gone) File.Delete(file);
    }

    static bool IsSound(string file, Packing packing)
    {
        if (Path.GetExtension(file) is not (".xml" or ".tmx" or ".tsx")) return true;
        try { XDocument.Load(file); }
        catch (XmlException error)
        {
            packing.Problem(file, error.LineNumber, error.Message);
            return false;
        }
        return true;
    }
}
