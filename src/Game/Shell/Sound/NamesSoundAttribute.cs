using Engine.Templates;

namespace Game.Shell.Sound;

/// <summary>
/// Marks names of sounds: a key of the catalogue, such as "Tabs.turnSFX"; its first part, "Tabs"; or the file of a sound.
/// </summary>
public sealed class NamesSoundAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(SoundCatalogue.Has(name), $"sounds/catalogue.csv has nothing for \"{name}\"");
}
