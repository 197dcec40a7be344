using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>A banner across the screen that disappears by itself.</summary>
public sealed class StageBanner : Component
{
    public Label text = null!;

    /// <summary>The sound that plays when the banner appears.</summary>
    [NamesSound] public string sound = "StageBanner.openSFX";

    /// <param name="words">The text in the player's language; null for the template's text.</param>
    public void SetUp(string? words = null)
    {
        if (words != null) text.Text = words;
        SoundManager.Play(sound);
        Object.Hide();
        Object.Show();
    }

    static StageBanner? seen;   // the banner that is shown now

    /// <summary>A banner is shown.</summary>
    public static bool IsSeen => seen != null;

    /// <summary>Hides the previous banner, since all have the same place.</summary>
    protected override void OnEnabled()
    {
        var before = seen;
        seen = this;
        if (before != null) before.Deactive();
    }

    protected override void OnDisabled()
    {
        if (seen == this) seen = null;
    }

    /// <summary>Called at the end of the animation.</summary>
    public void Deactive() => Object.Hide();
}
