using ContentBuilder.Art;
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>Packs a figure: joints and sheets from its drawing; clips, skins, slots and markers from its text.</summary>
sealed class FigurePacker(FigureText text, JointedDrawing drawing, Dictionary<string, ClipSet> sets, SkinDrawings skinDrawings, Packing packing)
{
    /// <summary>The figure's size; 1 is a hunter's.</summary>
    readonly float scale = drawing.Pieces[0].Marks.TryGetValue("scale", out var scale) ? TextLine.ParseNumber(scale) : 1;

    /// <summary>The names of all pieces that are drawn, from back to front.</summary>
    readonly string[] sheets = [.. drawing.Pieces.Where(piece => piece.PaintOrder >= 0).OrderBy(piece => piece.PaintOrder).Select(piece => piece.Name)];

    public string Name => text.Name;
    public FigureJoints Joints { get; } = new(drawing, text);

    /// <summary>All clips that the figure uses.</summary>
    public HashSet<ClipText> UsedClips { get; } = [];

    public SkeletonData Pack()
    {
        var baker = new ClipBaker(drawing, Joints, scale);
        foreach (var (name, (clip, rate)) in TakeClips()) baker.Add(name, clip, rate * SpeedFactor(baker, name, clip, rate));
        baker.FindMovingPieces();

        return new SkeletonData
        {
            Name = Name,
            Scale = scale,
            Bones = [.. drawing.Pieces.Select((piece, i) => new Bone(piece.Name, Joints.ParentOf(i), piece.Pivot, float.DegreesToRadians(piece.Angle))
            {
                ShowBit = baker.BitOf(i), IsLoose = IsLoose(piece.Name),
            })],
            Sheets = [.. sheets.Select(sheet => new Sheet(sheet, Joints.Find(sheet)))],
            Markers = [.. Markers()],
            Slots = [.. text.Slots.Select(slot => Slot(slot.Line, slot.Name, slot.Pieces)).OfType<SlotData>()],
            Skins = Skins().ToDictionary(skin => skin.Name),
            TurnedBones = baker.TurnedBones,
            MovedBones = baker.MovedBones,
            ShownAtRest = baker.ShownAtRest,
            Clips = baker.Bake().ToDictionary(clip => clip.Name),
        };
    }

    void Problem(TextLine line, string reason) => packing.Problem(line.File, line.Number, reason);

    // Clips

    /// <summary>The clips that the figure uses, by name. Also adds them to <see cref="UsedClips"/>.</summary>
    Dictionary<string, (ClipText Clip, float Rate)> TakeClips()
    {
        var taken = new Dictionary<string, (ClipText, float)>();
        foreach (var (line, name, rate, names) in text.Clips)
        {
            if (!sets.TryGetValue(name, out var set))
            {
                Problem(line, $"there is no file of clips \"{name}\"");
                continue;
            }
            foreach (var unknown in names.Where(pattern => !set.Clips.Keys.Any(clip => FigureText.Matches([pattern], clip))))
                Problem(line, $"\"{name}\" has no clip \"{unknown}\"");
            foreach (var (clip, value) in set.Clips)
                if (names.Length == 0 || FigureText.Matches(names, clip)) taken[clip] = (value, rate);
        }
        foreach (var (clip, _) in taken.Values) UsedClips.Add(clip);
        return taken;
    }

    /// <summary>The factor for a walking clip's rate that gives the speed from the figure's text.</summary>
    float SpeedFactor(ClipBaker baker, string name, ClipText clip, float rate)
    {
        foreach (var (speed, names) in text.Speeds)
            if (FigureText.Matches(names, name) && baker.GroundSpeed(clip) is > 0 and var drawn) return speed / (drawn * rate);
        return 1;
    }

    /// <summary>Whether a piece is cloth, hair and the like: named so, or following a track instead of a piece.</summary>
    bool IsLoose(string piece) =>
        FigureText.Matches(text.Loose, piece) || text.Follows.TryGetValue(piece, out var follows) && Joints.Find(follows.Leader) < 0;

    // Drawings

    IEnumerable<SpriteSet> Skins()
    {
        var plain = skinDrawings.MakeSkin(Skeleton.PlainSkin, text.Drawing!.Words[1], sheets);
        return text.Skins.SelectMany(skin => skin.Drawing.Split('=') is [var piece, var picture]
            ? [SkinWithPicture(skin.Line, skin.Name, plain, piece, picture)]
            : MatchingSkins(skin.Line, skin.Name, skin.Drawing)).Prepend(plain);
    }

    /// <summary>A skin that replaces the picture of a single piece.</summary>
    SpriteSet SkinWithPicture(TextLine line, string name, SpriteSet plain, string piece, string picture)
    {
        if (!sheets.Contains(piece)) Problem(line, $"the drawing has no sheet \"{piece}\"");
        if (skinDrawings.Find(picture) == null) Problem(line, $"there is no drawing \"{picture}\" in content/art");
        return new SpriteSet(name, [.. sheets.Zip(plain.SpriteNames, (sheet, own) => sheet == piece ? picture : own)]);
    }

    /// <summary>A skin for each drawing that matches the pattern. The part that matches its * replaces that in the skin's name.</summary>
    IEnumerable<SpriteSet> MatchingSkins(TextLine line, string name, string pattern)
    {
        var found = pattern.Contains('*') ? skinDrawings.Matching(pattern).ToList() : [pattern];
        if (found.Count == 0 || skinDrawings.Find(found[0]) == null)
        {
            Problem(line, $"there is no drawing \"{pattern}\" in content/art");
            yield break;
        }
        var star = pattern.IndexOf('*');
        foreach (var drawing in found)
        {
            CheckSheets(line, drawing);
            yield return skinDrawings.MakeSkin(star < 0 ? name : name.Replace("*", drawing[star..^(pattern.Length - star - 1)]), drawing, sheets);
        }
    }

    /// <summary>Reports sheets of a skin's drawing that the figure's own drawing lacks: they would never be shown.</summary>
    void CheckSheets(TextLine line, string other)
    {
        foreach (var piece in skinDrawings.Find(other)!.Pieces)
            if (piece.PaintOrder >= 0 && !sheets.Contains(piece.Name))
                Problem(line, $"drawing \"{other}\" has a sheet \"{piece.Name}\", which the figure's own drawing lacks");
    }

    /// <summary>A slot with all attachments for it. If the figure lacks one of its pieces, reports that and returns null.</summary>
    SlotData? Slot(TextLine line, string name, string[] pieces)
    {
        if (pieces.FirstOrDefault(piece => !sheets.Contains(piece)) is { } missing)
        {
            Problem(line, $"the drawing has no sheet \"{missing}\"");
            return null;
        }
        var attachments = text.Attachments.SelectMany(entry => skinDrawings.Matching(entry.Drawings))
            .Where(other => skinDrawings.Find(other)!.Find(pieces[0]) is { PaintOrder: >= 0 })
            .Select(other => skinDrawings.MakeSkin(Path.GetFileName(other), other, pieces));
        return new SlotData(name, Array.ConvertAll(pieces, piece => Array.IndexOf(sheets, piece)), attachments.ToDictionary(set => set.Name));
    }

    // Markers

    IEnumerable<Marker> Markers()
    {
        foreach (var point in drawing.Points)
        {
            var (place, turn) = (point.Place, point.Angle);
            for (var above = point.Parent; above != null; above = above.Parent)
            {
                place = above.Place + System.Numerics.Vector2.Transform(place, System.Numerics.Matrix3x2.CreateRotation(float.DegreesToRadians(above.Angle)));
                turn += above.Angle;
            }
            yield return new Marker(point.Name, Joints.Find(point.Piece.Name), place, float.DegreesToRadians(turn));
        }
        foreach (var (line, name, piece, place, turn) in text.Points)
            if (Joints.Find(piece) is >= 0 and var bone) yield return new Marker(name, bone, place, float.DegreesToRadians(turn));
            else Problem(line, $"the drawing has no piece \"{piece}\"");
    }
}
