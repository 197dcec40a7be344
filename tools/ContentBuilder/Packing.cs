namespace ContentBuilder;

/// <summary>One kind of content: how it is checked and packed. Steps run one after the other, in the order of <see cref="Program"/>.</summary>
interface IContentStep
{
    /// <summary>The folder below content/ that this step reads. The step is skipped while nothing in it, nor in <see cref="AlsoReads"/>, nor the builder itself has changed.</summary>
    string Folder { get; }

    IEnumerable<string> AlsoReads => [];

    void Run(Packing packing);
}

/// <summary>What a step works with: where things lie, and where it says what is wrong.</summary>
sealed class Packing(string source, string output)
{
    readonly List<string> problems = [];

    /// <summary>The content/ folder that people edit.</summary>
    public string Source { get; } = source;

    /// <summary>The packed content that the game loads.</summary>
    public string Output { get; } = output;

    public IReadOnlyList<string> Problems => problems;

    /// <summary>Reports a mistake the way compilers do, so that editors can jump to it. The build fails, the other checks go on.</summary>
    public void Problem(string file, int line, string reason)
    {
        lock (problems) problems.Add($"{Path.GetRelativePath(Path.GetDirectoryName(Source)!, file)}({line}): error: {reason}");
    }
}
