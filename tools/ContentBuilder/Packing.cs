namespace ContentBuilder;

/// <summary>Checks and packs one kind of content. The steps run one after another, in the order of <see cref="Program"/>.</summary>
interface IContentStep
{
    /// <summary>
    /// The folder below content/ that this step reads. The step is skipped while nothing in it, nor in
    /// <see cref="AlsoReads"/>, nor in <see cref="Code"/> has changed.
    /// </summary>
    string Folder { get; }

    /// <summary>Other folders below content/ that this step reads. Mistakes in one of them prevent the step.</summary>
    IEnumerable<string> AlsoReads => [];

    /// <summary>Anything else that the result depends on, such as a part of a file. If this text changes, the step runs again.</summary>
    string AlsoDependsOn(Packing packing) => "";

    /// <summary>The assemblies that the result depends on.</summary>
    IEnumerable<string> Code => ["ContentBuilder", "Engine", "Game"];

    void Run(Packing packing);
}

/// <summary>Gives the steps access to the folders, and collects the mistakes they find.</summary>
sealed class Packing(string source, string output, SourceFiles files)
{
    readonly List<string> problems = [];

    /// <summary>The path of content/.</summary>
    public string Source { get; } = source;

    /// <summary>The folder of the packed content that the game loads.</summary>
    public string Output { get; } = output;

    public IReadOnlyList<string> Problems => problems;

    /// <summary>Full paths of all files below a folder of content/, in a fixed order.</summary>
    public IEnumerable<string> Files(string folder, string ending = "") =>
        files.In(folder).Where(file => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase)).Select(file => Path.Combine(Source, file));

    /// <summary>The hash of a file's content.</summary>
    public string HashOf(string file) => files.HashOf(Path.GetRelativePath(Source, file));

    /// <summary>Reports a mistake in the format of compilers, so that editors can jump to it. The build fails after all checks have run.</summary>
    public void Problem(string file, int line, string reason)
    {
        var place = Path.GetRelativePath(Path.GetDirectoryName(Source)!, file).Replace('\\', '/');
        var problem = $"{place}({Math.Max(line, 1)}): error: {reason}";   // parsers report line 0 for an empty file
        lock (problems)
            if (!problems.Contains(problem)) problems.Add(problem);   // a template that others use is checked several times
    }

    /// <summary>Reports a mistake in the first line that contains a text.</summary>
    public void Problem(string file, string text, string reason) =>
        Problem(file, 1 + Math.Max(0, Array.FindIndex(File.ReadAllLines(file), line => line.Contains(text))), reason);
}
