/*
 * Builds a small physics world and writes down the contacts in it as short text. Box creates an
 * object with a collider and a witness, Step or Run moves the world on, and the witness's
 * callbacks add lines to the shared diary. Read, Count and the On callback give tests access to
 * those lines. The stage must exist before its objects and be disposed after them, since it owns
 * the world.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Time;

namespace Engine.Tests.Physics;

using Engine.Physics;

/// <summary>A world of boxes that record their contacts: "a+b" a begins to touch b, "a=b" still does, "a-b" no longer.</summary>
sealed class Stage : IDisposable
{
    readonly World world = new();

    public List<string> Diary { get; } = [];
    /// <summary>
    /// Runs inside the contact callback, after the line is in the diary, so a handler can change
    /// the world in the middle of a step.
    /// </summary>
    public Action<string>? On { get; set; }

    public BoxCollider Box(string name, Vector2 at = default, Vector2? size = null, bool trigger = false, bool shown = true,
        int layer = Layers.Default, GameObject? parent = null)
    {
        // The object stays hidden until position, layer, collider and witness are set; shown
        // earlier, it could take part in contacts half built or unrecorded.
        var home = new GameObject(name, parent, shown: false) { LocalPosition = at, Layer = layer };
        var box = home.Add(new BoxCollider { Size = size ?? Vector2.One, IsTrigger = trigger });
        home.Add(new Witness { Stage = this });
        home.Shown = shown;
        return box;
    }

    /// <summary>Runs physics steps only, without frames around them.</summary>
    public void Step(int times = 1)
    {
        for (var i = 0; i < times; i++) world.Physics.Step(Clock.StepSeconds);
    }

    public void Run(int frames)
    {
        for (var i = 0; i < frames; i++) world.Frame();
    }

    /// <summary>
    /// Counts exact lines since the last Read, which empties the diary.
    /// </summary>
    public int Count(string line) => Diary.Count(written => written == line);

    /// <summary>Returns what was recorded since the last call, in one line.</summary>
    public string Read()
    {
        var text = string.Join(" ", Diary);
        Diary.Clear();
        return text;
    }

    public void Dispose() => world.Dispose();

    sealed class Witness : Component, ITriggerEnter, ITriggerStay, ITriggerLeave, ICollisionEnter, ICollisionStay, ICollisionLeave
    {
        public required Stage Stage { get; init; }

        /// <summary>
        /// Triggers and collisions use the same signs, so the diary does not tell which kind a
        /// contact was. Each object has its own witness, so one touch can be written from both
        /// sides.
        /// </summary>
        void Write(char sign, Collider other)
        {
            var line = $"{Object.Name}{sign}{other.Object.Name}";
            Stage.Diary.Add(line);
            Stage.On?.Invoke(line);
        }

        public void TriggerEnter(Collider other) => Write('+', other);
        public void TriggerStay(Collider other) => Write('=', other);
        public void TriggerLeave(Collider other) => Write('-', other);
        public void CollisionEnter(Collider other) => Write('+', other);
        public void CollisionStay(Collider other) => Write('=', other);
        public void CollisionLeave(Collider other) => Write('-', other);
    }
}
