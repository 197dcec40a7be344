using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>
/// Combines several packed figures in one, which shows only the figure whose clip is playing. Dialog boxes use it: playing
/// another speaker's clip changes the speaker.
/// </summary>
sealed class CombinedFigure(string name)
{
    readonly List<Bone> bones = [new("stage", -1, default, 0)];
    readonly List<Sheet> sheets = [];
    readonly List<string?> sprites = [];   // by sheet
    readonly List<Marker> markers = [];
    readonly List<int> turnedBones = [];
    readonly List<int> movedBones = [];

    /// <summary>All clips, and where their member's bones and bits begin in the lists of the combined figure.</summary>
    readonly List<(SkeletonData Member, Clip Clip, int FirstTurned, int FirstMoved, int FirstBit)> clips = [];
    int bits;   // how many bits the members so far need to show and hide pieces

    /// <summary>Adds a figure with some of its clips.</summary>
    public void Add(SkeletonData member, IEnumerable<Clip> played)
    {
        var firstBone = bones.Count;
        foreach (var clip in played) clips.Add((member, clip, turnedBones.Count, movedBones.Count, bits));

        // The first bit shows the whole member, the next ones its own pieces that can be hidden.
        bones.AddRange(member.Bones.Select(bone => bone with
        {
            Parent = bone.Parent < 0 ? 0 : bone.Parent + firstBone,
            ShowBit = bone.Parent < 0 ? bits : bone.ShowBit < 0 ? -1 : bone.ShowBit + bits + 1,
        }));
        bits += 2 + member.Bones.Max(bone => bone.ShowBit);
        if (bits > 64) throw new InvalidDataException($"figure \"{name}\" shows and hides more than 64 pieces");

        sheets.AddRange(member.Sheets.Select(sheet => sheet with { Bone = sheet.Bone + firstBone }));
        sprites.AddRange(member.Skins[Skeleton.PlainSkin].SpriteNames);
        var added = member.Markers.Where(marker => !markers.Exists(other => other.Name == marker.Name));
        markers.AddRange(added.Select(marker => marker with { Bone = marker.Bone + firstBone }));
        turnedBones.AddRange(member.TurnedBones.Select(bone => bone + firstBone));
        movedBones.AddRange(member.MovedBones.Select(bone => bone + firstBone));
    }

    public SkeletonData Pack() => new()
    {
        Name = name,
        Bones = [.. bones],
        Sheets = [.. sheets],
        Markers = [.. markers],
        Skins = new() { [Skeleton.PlainSkin] = new SpriteSet(Skeleton.PlainSkin, [.. sprites]) },
        TurnedBones = [.. turnedBones],
        MovedBones = [.. movedBones],
        ShownAtRest = 1 | clips[0].Member.ShownAtRest << 1,
        Clips = clips.Select(entry => new Clip
        {
            Name = entry.Clip.Name,
            Duration = entry.Clip.Duration,
            GroundSpeed = entry.Clip.GroundSpeed,
            Events = entry.Clip.Events,
            Steps = Array.ConvertAll(entry.Clip.Steps, step => step with { Shown = (step.Shown << 1 | 1) << entry.FirstBit }),
            Rows = [.. entry.Clip.Rows.Chunk(entry.Member.RowWidth).SelectMany(row => Row(entry.Member, row, entry.FirstTurned, entry.FirstMoved))],
        }).ToDictionary(clip => clip.Name),
    };

    /// <summary>A row in which this member moves and all others are at rest.</summary>
    float[] Row(SkeletonData member, float[] own, int firstTurned, int firstMoved)
    {
        var row = new List<float>();
        row.AddRange(turnedBones.Select(bone => bones[bone].Turn));
        foreach (var bone in movedBones) row.AddRange([bones[bone].Pivot.X, bones[bone].Pivot.Y]);
        var all = row.ToArray();
        own.AsSpan(0, member.TurnedBones.Length).CopyTo(all.AsSpan(firstTurned));
        own.AsSpan(member.TurnedBones.Length).CopyTo(all.AsSpan(turnedBones.Count + 2 * firstMoved));
        return all;
    }
}
