using System.Numerics;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;

namespace Game.Shell.Kit;

/// <summary>A speech bubble. A new text makes it bounce, and the speaker gesture.</summary>
public sealed class SpeechView : Component
{
    const float Step = MathF.PI / 24;   // angle per frame: a bounce takes 24 frames

    public LocalizationTextUI text = null!;

    /// <summary>The figure that plays <see cref="gesture"/>, then <see cref="idle"/>.</summary>
    public SkeletonGraphic? speaker;

    /// <summary>The speaker's clip for each new text. If it is empty, the speaker does not move.</summary>
    [NamesClip] public string gesture = "";

    /// <summary>The speaker's clip after the gesture.</summary>
    [NamesClip] public string idle = "idle";

    Routine bounce;

    /// <summary>Shows a text. Does nothing if it is already there.</summary>
    /// <param name="key">The text's key.</param>
    public void Say(string key)
    {
        if (text.textID == key) return;
        text.textID = key;
        bounce.Stop();
        bounce = StartRoutine(Bounce());
        if (speaker is null || gesture.Length == 0) return;
        speaker.Animation.Set(gesture);
        speaker.Animation.Queue(idle, loop: true);
    }

    IEnumerator<Wait> Bounce()
    {
        for (var angle = 0f; angle < MathF.PI; angle += Step)
        {
            Object.Scale = new Vector2(1 + MathF.Sin(angle) * 0.04f);
            yield return Wait.Frame;
        }
        Object.Scale = Vector2.One;
    }

    /// <summary>Restores the normal size: hiding the bubble ends its bounce.</summary>
    protected override void OnDisabled() => Object.Scale = Vector2.One;
}
