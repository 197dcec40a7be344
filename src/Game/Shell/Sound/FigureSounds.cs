using Engine;
using Engine.Objects;
using Engine.Skeletons;
using Game.Shell.Panels;

namespace Game.Shell.Sound;

/// <summary>
/// People at work are heard: an event of a figure below, "strike", plays the moment of that name, "ForgePeople.strikeSFX",
/// as long as theirs is the screen on top.
/// </summary>
public sealed class FigureSounds : Component
{
    /// <summary>The owner in the catalogue.</summary>
    [NamesSound] public string of = "";

    /// <summary>Of so many events one is heard, where somebody does the same all day.</summary>
    public int oneIn = 1;

    protected override void OnCreated()
    {
        foreach (var figure in Object.AllBelow<SkeletonGraphic>(includeHidden: true)) figure.Animation.Event += (_, mark) => Play(mark.Name);
    }

    void Play(string name)
    {
        if (Dice.Range(0, oneIn) == 0 && (PanelManager.Instance?.Screen is not { } screen || screen == Owner<Panel>())) SoundManager.Play($"{of}.{name}SFX");
    }
}
