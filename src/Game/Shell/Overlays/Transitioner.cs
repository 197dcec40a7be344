using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Overlays;

/// <summary>Covers the screen from the top and uncovers it towards the bottom. Cut scenes change what is behind it in between.</summary>
public sealed class Transitioner : Component
{
    public float fadeInDuration = 0.5f;   // seconds until the screen is covered
    public float fadeOutDuration = 0.5f;   // seconds until it is free again

    /// <summary>The element that covers the screen.</summary>
    public Rect block = null!;

    public static Transitioner? Instance { get; private set; }

    public bool IsShown => block.Object.Shown;

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        Object.Survives = true;
        block.Object.Hide();
    }

    /// <summary>Covers the screen, and returns when it is covered.</summary>
    public async Task Trigger()
    {
        block.Dock = Dock.FillTop;
        block.Object.Show();
        await Move(fadeInDuration, static part => part);
    }

    /// <summary>Uncovers the screen, and returns when it is free.</summary>
    public async Task Release()
    {
        block.Dock = Dock.FillBottom;
        await Move(fadeOutDuration, static part => 1 - part);
        block.Object.Hide();
    }

    /// <summary>
    /// Moves the block for some seconds. The function turns the progress into the covered part, both from 0 to 1.
    /// </summary>
    async Task Move(float seconds, Func<float, float> covered)
    {
        for (var t = 0f; t < seconds; t += Clock.FrameSeconds)
        {
            Cover(covered(t / seconds));
            await Tasks.NextFrame();
        }
        Cover(covered(1));
    }

    /// <summary>Makes the block cover a part of the screen, from 0 to 1, eased at both ends, and fades it likewise.</summary>
    void Cover(float part)
    {
        part = part * part * (3 - 2 * part);
        block.Height = Canvas.Size.Y * part;
        foreach (var graphic in block.AllBelow<Graphic>()) graphic.color = graphic.color.WithAlpha(part);
    }
}
