using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>A ribbon across the fight: it unfolds, is read, and goes by itself.</summary>
public sealed class StageBanner : Component
{
    /// <summary>What changes from time to time.</summary>
    public Label text = null!;

    /// <summary>The moment in the catalogue of sounds.</summary>
    [NamesSound] public string sound = "StageBanner.openSFX";

    /// <param name="words">In the player's language; without them it says what its template does.</param>
    public void SetUp(string? words = null)
    {
        if (words != null) text.Text = words;
        SoundManager.Play(sound);
        Object.Hide();
        Object.Show();
    }

    static StageBanner? seen;

    /// <summary>One is being read.</summary>
    public static bool IsSeen => seen != null;

    /// <summary>All hang in the same place: the newest one counts.</summary>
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

    /// <summary>At the end of its motion.</summary>
    public void Deactive() => Object.Hide();
}
