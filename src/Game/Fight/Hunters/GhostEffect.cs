using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;

namespace Game.Fight.Hunters;

/// <summary>
/// After-images that a dashing hunter leaves: pale copies of the pose, fading on the spot. Drawn behind the enemies that the
/// hunter passes, which would otherwise look like hunters themselves.
/// </summary>
public sealed class GhostEffect : Component
{
    const int BehindEnemies = -1;   // drawing order of the images

    /// <summary>Seconds between two images.</summary>
    public float timeDelay = 0.05f;
    public float fadeSeconds = 0.25f;   // until an image has disappeared

    /// <summary>Colour of the images, by hunter.</summary>
    public List<Color> colors = [];

    Routine running;
    IEnumerable<Wait>? images;   // the routine, reused to avoid garbage
    int hunter;   // whose colour the images have

    /// <summary>Leaves images in that hunter's colour until <see cref="CancelGhosting"/>.</summary>
    public void Ghosting(int hunter)
    {
        running.Stop();
        this.hunter = hunter;
        running = StartRoutine(images ??= LeaveImages());
    }

    /// <summary>Leaves no more images. Existing ones fade.</summary>
    public void CancelGhosting() => running.Stop();

    IEnumerable<Wait> LeaveImages()
    {
        var player = Owner<PlayerController>()!;
        while (true)
        {
            AfterImage.Leave(player.Figure.anim, BehindEnemies, colors[hunter], fadeSeconds);
            yield return Wait.Seconds(timeDelay);
        }
    }
}
