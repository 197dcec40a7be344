using System.Numerics;
using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>One figure: plays animations, takes their poses and draws itself. <see cref="SkeletonRenderer"/> shows it on an object.</summary>
public sealed partial class Skeleton
{
    public const string PlainSkin = "-1";

    /// <summary>Drawing units per world unit: a hunter, drawn 320 high, is 3.6 world units high.</summary>
    public const float UnitsPerWorldUnit = 88.9f;

    const float LooseMix = 0.22f;   // cloth needs about this long to follow a new movement

    struct BonePose
    {
        public float Cos, Sin, X, Y;
        public bool IsShown;
    }

    readonly Bone[] bones;
    readonly BonePose[] pose;
    readonly float[] turns;   // of the bones, against their parents, in radians
    readonly Vector2[] places;   // of the bones' pivots, from their parents'
    readonly float[] row;   // the animation's values now: see SkeletonData.TurnedBones
    readonly float[] offset;   // from the animation's first pose to the pose before it; fades out
    readonly Slot[] slots;
    readonly bool[] sheetsHidden, sheetsForced;   // by ShowSheet; where both are false, the animation decides
    bool hasMoved;   // there is a pose from which to blend

    public Skeleton(SkeletonData data, string skin = PlainSkin)
    {
        Data = data;
        bones = data.Bones;
        pose = new BonePose[bones.Length];
        turns = Array.ConvertAll(bones, bone => bone.Turn);
        places = Array.ConvertAll(bones, bone => bone.Pivot);
        row = new float[data.RowWidth];
        offset = new float[data.RowWidth];
        Sprites = new Sprite?[data.Sheets.Length];
        sheetsHidden = new bool[data.Sheets.Length];
        sheetsForced = new bool[data.Sheets.Length];
        slots = Array.ConvertAll(data.Slots, slot => new Slot(this, slot));
        Animation = new AnimationPlayer(data) { BeforeHandlers = Pose };
        Skin = skin;
        SetSkin(skin);
        ReadRest();
        Pose();
    }

    public SkeletonData Data { get; }
    public AnimationPlayer Animation { get; }

    /// <summary>Raised whenever the bones have moved, also right before an animation's event handlers run.</summary>
    public event Action? Moved;

    internal Sprite?[] Sprites { get; }

    /// <summary>Advances by some seconds of game time: raises the events that are due, then takes the new pose.</summary>
    public void Update(float seconds)
    {
        Animation.Advance(seconds);
        Pose();
    }

    // Skins and slots

    public string Skin { get; private set; }

    /// <summary>Changes the drawings, except those in slots. An unknown skin is logged and shows the plain one.</summary>
    public void SetSkin(string name)
    {
        if (!Data.Skins.TryGetValue(name, out var skin))
        {
            Log.Error($"figure \"{Data.Name}\" has no skin \"{name}\"");
            skin = Data.Skins[PlainSkin];
        }
        Skin = skin.Name;
        skin.Sprites.CopyTo(Sprites);
        foreach (var slot in slots) slot.Dress();
    }

    public IReadOnlyList<Slot> Slots => slots;

    public Slot? FindSlot(string name)
    {
        foreach (var slot in slots)
            if (slot.Name == name) return slot;
        return null;
    }

    internal bool IsSheetShown(int sheet) => !sheetsHidden[sheet] && (sheetsForced[sheet] || pose[Data.Sheets[sheet].Bone].IsShown);

    /// <summary>Shows or hides a sheet until the next pose, when the animation decides again.</summary>
    internal void ShowSheet(int sheet, bool shown) => (sheetsHidden[sheet], sheetsForced[sheet]) = (!shown, shown);

    // Pose

    /// <summary>Returns a marker's place in the figure's own space (world units, y up). Its direction is the matrix's second row.</summary>
    public Matrix3x2 PlaceOf(int marker)
    {
        var (_, bone, place, turn) = Data.Markers[marker];
        ref readonly var at = ref pose[bone];
        var (sin, cos) = MathF.SinCos(turn);
        var (s, c) = (at.Sin * cos + at.Cos * sin, at.Cos * cos - at.Sin * sin);
        var x = at.X + place.X * at.Cos - place.Y * at.Sin;
        var y = at.Y + place.X * at.Sin + place.Y * at.Cos;
        return new Matrix3x2(c, -s, s, c, x / UnitsPerWorldUnit, -y / UnitsPerWorldUnit);
    }

    void Pose()
    {
        if (Animation.Current is { } entry) ReadRow(entry);

        Array.Clear(sheetsHidden);
        Array.Clear(sheetsForced);
        var shown = Animation.Current?.Clip!.ShownAt(Animation.Current.Time) ?? Data.ShownAtRest;
        for (var i = 0; i < bones.Length; i++)
        {
            ref readonly var bone = ref bones[i];
            ref var at = ref pose[i];
            at.IsShown = bone.ShowBit < 0 || (shown >> bone.ShowBit & 1) != 0;
            var place = places[i];
            var (sin, cos) = turns[i] == 0 ? (0, 1) : MathF.SinCos(turns[i]);
            if (bone.Parent < 0)
            {
                (at.Cos, at.Sin, at.X, at.Y) = (cos, sin, place.X, place.Y);
                continue;
            }
            ref readonly var parent = ref pose[bone.Parent];
            at.IsShown &= parent.IsShown;
            at.Cos = parent.Cos * cos - parent.Sin * sin;
            at.Sin = parent.Sin * cos + parent.Cos * sin;
            at.X = parent.X + place.X * parent.Cos - place.Y * parent.Sin;
            at.Y = parent.Y + place.X * parent.Sin + place.Y * parent.Cos;
        }
        Moved?.Invoke();
    }

    /// <summary>
    /// Reads the current pose. A new animation plays in full from its first frame; the difference to the previous pose
    /// is added to it and fades out. So quick attacks stay quick, and no joint changes direction midway.
    /// </summary>
    void ReadRow(AnimationEntry entry)
    {
        if (!entry.IsPosed) BeginMix(entry);
        entry.Clip!.Sample(entry.Time, row);

        var turned = Data.TurnedBones;
        var left = entry.MixDuration > 0 ? 1 - entry.Age / entry.MixDuration : 0;
        var leftLoose = entry.MixDuration > 0 ? 1 - entry.Age / MathF.Max(LooseMix, entry.MixDuration) : 0;
        if (leftLoose > 0)
        {
            left = MathF.Max(0, left);
            leftLoose *= leftLoose;
            for (var i = 0; i < turned.Length; i++) row[i] += offset[i] * (bones[turned[i]].IsLoose ? leftLoose : left);
            for (var i = turned.Length; i < row.Length; i++) row[i] += offset[i] * left;
        }

        for (var i = 0; i < turned.Length; i++) turns[turned[i]] = row[i];
        var next = turned.Length;
        foreach (var bone in Data.MovedBones) places[bone] = new Vector2(row[next++], row[next++]);
    }

    void BeginMix(AnimationEntry entry)
    {
        entry.IsPosed = true;
        if (!hasMoved)
        {
            hasMoved = true;
            return;
        }
        row.CopyTo(offset, 0);
        entry.Clip!.Sample(entry.Time, row);
        for (var i = 0; i < row.Length; i++) offset[i] -= row[i];
        for (var i = 0; i < Data.TurnedBones.Length; i++) offset[i] = MathF.IEEERemainder(offset[i], MathF.Tau);
    }

    void ReadRest()
    {
        var next = 0;
        foreach (var bone in Data.TurnedBones) row[next++] = bones[bone].Turn;
        foreach (var bone in Data.MovedBones) (row[next++], row[next++]) = (bones[bone].Pivot.X, bones[bone].Pivot.Y);
    }
}
