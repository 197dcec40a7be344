using Engine.Templates;

namespace Game.Shell.Sound;

/// <summary>A moment of the catalogue, "Tabs.turnSFX"; whose moments they are, "Tabs"; or a sound's file.</summary>
public sealed class NamesSoundAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(SoundCatalogue.Has(name), $"sounds/catalogue.csv has nothing for \"{name}\"");
}
