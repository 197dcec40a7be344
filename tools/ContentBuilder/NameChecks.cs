using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Engine.Templates;
using Game.Shell.Panels;
using Game.Shell.Popups;

namespace ContentBuilder;

/// <summary>Checks names that the game only looks up when needed: templates of pages, and speakers in dialogs.</summary>
static partial class NameChecks
{
    public static void Run(Packing packing)
    {
        var roots = packing.Files("templates", ".xml").ToDictionary(static file => file, static file => XDocument.Load(file, LoadOptions.SetLineInfo).Root!);
        CheckPages(packing, roots.Values.SelectMany(static root => root.DescendantsAndSelf()).Select(static element => element.Name.LocalName).ToHashSet());
        CheckSpeakers(packing, roots);
    }

    /// <summary>Each page needs its own template, or must be part of a scene.</summary>
    /// <param name="elementNames">The names of all elements in templates.</param>
    static void CheckPages(Packing packing, HashSet<string> elementNames)
    {
        foreach (var page in typeof(Panel).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.IsSubclassOf(typeof(Panel))))
            if (!Assets.Has(TemplateAttribute.Of(page)) && !elementNames.Contains(page.Name))
                packing.Problem(Path.Combine(packing.Source, "templates"), 1, $"the page {page.Name} needs its template {TemplateAttribute.Of(page)}.xml");
    }

    /// <summary>Each line of a dialog needs a speaker that the dialog box has.</summary>
    static void CheckSpeakers(Packing packing, Dictionary<string, XElement> roots)
    {
        if (!Assets.Has(nameof(DialogBox))) return;

        var figures = Assets.Template(nameof(DialogBox)).Root.Descendants()
            .Single(static one => (string?)one.Attribute("name") == "Speakers").Elements().ToList();
        var speakers = figures.ConvertAll(static one => (string)one.Attribute("name")!);
        foreach (var (file, root) in roots)
            foreach (var text in root.Descendants().Attributes())
                foreach (Match line in Line().Matches(text.Value))
                    if (!speakers.Contains(line.Groups[1].Value))
                        packing.Problem(file, ((IXmlLineInfo)text).LineNumber,
                            $"there is no speaker \"{line.Groups[1]}\": there are {string.Join(", ", speakers)}");
    }

    /// <summary>A line of a dialog with its speaker: "rovo:Tut/Attack1".</summary>
    [GeneratedRegex(@"(?:^|,\s*)([\w-]+):[A-Z]\w*/\w+")]
    private static partial Regex Line();
}
