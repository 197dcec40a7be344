using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;

namespace Game.Shell.Kit;

/// <summary>What somebody at a counter says. New words hop, and who says them makes a gesture.</summary>
public sealed class SpeechView : Component
{
    const float Step = MathF.PI / 24;

    public LocalizationTextUI text = null!;

    /// <summary>Whose words they are; he plays the gesture and falls back to his idle clip.</summary>
    public SkeletonGraphic? speaker;
    [NamesClip] public string gesture = "", idle = "idle";

    Routine hop;

    /// <param name="key">The text's key.</param>
    public void Say(string key)
    {
        if (text.textID == key) return;
        text.textID = key;
        hop.Stop();
        hop = StartRoutine(Hop());
        if (speaker is null || gesture.Length == 0) return;
        speaker.Animation.Set(gesture);
        speaker.Animation.Queue(idle, loop: true);
    }

    IEnumerator<Wait> Hop()
    {
        for (var angle = 0f; angle < MathF.PI; angle += Step)
        {
            Object.Scale = new Vector2(1 + MathF.Sin(angle) * 0.04f);
            yield return Wait.Frame;
        }
        Object.Scale = Vector2.One;
    }

    protected override void OnDisabled() => Object.Scale = Vector2.One;
}
