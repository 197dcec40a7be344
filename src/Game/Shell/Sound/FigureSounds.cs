using Engine;
using Engine.Objects;
using Engine.Skeletons;
using Game.Shell.Panels;

namespace Game.Shell.Sound;

/// <summary>
/// Plays sounds for the events of all figures below: the event "strike" plays "ForgePeople.strikeSFX". Only while their
/// screen is on top.
/// </summary>
public sealed class FigureSounds : Component
{
    /// <summary>The first part of the key in the catalogue.</summary>
    [NamesSound] public string of = "";

    /// <summary>Plays only every n-th sound on average, for figures that repeat one motion.</summary>
    public int oneIn = 1;

    protected override void OnCreated()
    {
        foreach (var figure in Object.AllBelow<SkeletonGraphic>(includeHidden: true)) figure.Animation.Event += (_, mark) => Play(mark.Name);
    }

    /// <summary>Plays the sound of an event, unless another screen covers the figures.</summary>
    void Play(string name)
    {
        if (Dice.Range(0, oneIn) == 0 && (PanelManager.Instance?.Screen is not { } screen || screen == Owner<Panel>())) SoundManager.Play($"{of}.{name}SFX");
    }
}
