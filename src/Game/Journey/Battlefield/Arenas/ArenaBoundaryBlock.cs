using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Journey.Battlefield.Maps;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>A stone that drops from above and later sinks into the ground.</summary>
public sealed class ArenaBoundaryBlock : ArenaBoundary
{
    const float DropHeight = 10;   // where the drop begins, out of sight: units above the stone's place
    const float SunkHeight = -5.8f;   // where the sinking ends, out of sight: units above the stone's place

    /// <summary>Draws the stone, and its debris from the landing until the stone has sunk.</summary>
    public PropRenderer block = null!;
    public ParticleEffect? dust;

    const string Stone = "block", Debris = "debris";   // parts of the drawing

    Collider? wall;
    SoundHandler? sound;
    Routine move;   // the drop or the sinking

    Collider Wall => wall ??= Get<Collider>()!;

    protected override void OnCreated()
    {
        block.prop = StageTheme.Prop("arena-wall-stone");
        sound = Get<SoundHandler>();
    }

    public override void Show()
    {
        Wall.IsOn = true;
        move.Stop();
        move = StartRoutine(Drop());
    }

    public override void Hide()
    {
        Wall.IsOn = false;
        if (!Object.IsActive) return;
        move.Stop();
        move = StartRoutine(Sink());
    }

    IEnumerator<Wait> Drop()
    {
        var (at, alpha) = (DropHeight, 0f);
        block.Show(Debris, false);
        Place(at, alpha);
        yield return Wait.Seconds(Dice.Range(0.1f, 0.5f));

        sound?.Play("ArenaBoundaryBlock.startSFX");
        while (at > 0.4f)
        {
            at *= 0.6f;
            alpha = Math.Min(1, alpha + 15 * Clock.FrameSeconds);
            Place(at, alpha);
            yield return Wait.Frame;
        }
        dust?.Play();
        block.Show(Debris, true);
        CameraController.Instance?.ShakeCam(2, 0.3f);
        for (; at > 0.01f; at *= 0.6f)
        {
            Place(at, 1);
            yield return Wait.Frame;
        }
        Place(0, 1);
    }

    IEnumerator<Wait> Sink()
    {
        sound?.Play("ArenaBoundaryBlock.endSFX");
        dust?.Play();
        CameraController.Instance?.ShakeCam(3, 1.5f);
        for (var at = 0f; at > SunkHeight + 0.5f; at += (SunkHeight - at) * 0.085f)
        {
            Place(at, Math.Min(1, (at - SunkHeight) / 2));   // fades, since beside a cliff the stone can be seen below the ground
            yield return Wait.Frame;
        }
        Place(SunkHeight, 0);
        dust?.Stop();
        block.Show(Debris, false);
        yield return Wait.Seconds(1.5f);
        Object.Hide();
    }

    /// <summary>Draws the stone that many units above its place. Does not move the collider.</summary>
    void Place(float height, float alpha)
    {
        block.Move(Stone, new Vector2(0, -height * block.unitsPerWorldUnit));
        block.color = Color.White.WithAlpha(alpha);
    }
}
