namespace ContentBuilder;

/// <summary>One kind of content: how it is checked and packed. Steps run one after the other, in the order of <see cref="Program"/>.</summary>
interface IContentStep
{
    /// <summary>
    /// The folder below content/ that this step reads. The step is skipped while nothing in it, nor in
    /// <see cref="AlsoReads"/>, nor in <see cref="Code"/> has changed.
    /// </summary>
    string Folder { get; }

    IEnumerable<string> AlsoReads => [];

    /// <summary>What else it goes by: for files of which it needs a part only.</summary>
    string AlsoKnows(Packing packing) => "";

    /// <summary>The assemblies that decide what comes out.</summary>
    IEnumerable<string> Code => ["ContentBuilder", "Engine", "Game"];

    void Run(Packing packing);
}

/// <summary>What a step works with: where things lie, and where it says what is wrong.</summary>
sealed class Packing(string source, string output, SourceFiles files)
{
    readonly List<string> problems = [];

    /// <summary>The content/ folder that people edit.</summary>
    public string Source { get; } = source;

    /// <summary>The packed content that the game loads.</summary>
    public string Output { get; } = output;

    public IReadOnlyList<string> Problems => problems;

    /// <summary>All files below a folder of content/, by full path, in a fixed order.</summary>
    public IEnumerable<string> Files(string folder, string ending = "") =>
        files.In(folder).Where(file => file.EndsWith(ending, StringComparison.OrdinalIgnoreCase)).Select(file => Path.Combine(Source, file));

    /// <summary>A file's content in short: equal files have equal hashes.</summary>
    public string HashOf(string file) => files.HashOf(Path.GetRelativePath(Source, file));

    /// <summary>Reports a mistake the way compilers do, so that editors can jump to it. The build fails, the other checks go on.</summary>
    public void Problem(string file, int line, string reason)
    {
        var place = Path.GetRelativePath(Path.GetDirectoryName(Source)!, file).Replace('\\', '/');
        var problem = $"{place}({Math.Max(line, 1)}): error: {reason}";   // readers call the start of an empty file 0
        lock (problems)
            if (!problems.Contains(problem)) problems.Add(problem);   // a template is built again inside others
    }

    /// <param name="text">Stands in the line that is meant.</param>
    public void Problem(string file, string text, string reason) =>
        Problem(file, 1 + Math.Max(0, Array.FindIndex(File.ReadAllLines(file), line => line.Contains(text))), reason);
}
