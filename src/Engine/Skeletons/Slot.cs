namespace Engine.Skeletons;

/// <summary>
/// A part of a figure whose drawing can be exchanged by name: a blade, its sheath, a bow. Animations show or hide it
/// with every update; the drawing stays until it is exchanged again.
/// </summary>
public sealed class Slot
{
    readonly Skeleton skeleton;
    readonly SlotData data;
    SpriteSet? worn;

    internal Slot(Skeleton skeleton, SlotData data) => (this.skeleton, this.data) = (skeleton, data);

    public string Name => data.Name;

    public bool Has(string attachment) => data.Attachments.ContainsKey(attachment);

    /// <summary>Name of the drawing that was put into the slot, hidden or not; null if none was.</summary>
    internal string? Drawing => worn?.Name;

    /// <summary>Name of the drawing in the slot; null while it is hidden. An unknown name draws nothing.</summary>
    public string? Attachment
    {
        get => skeleton.IsSheetShown(data.Sheets[0]) ? worn?.Name ?? skeleton.Skin : null;
        set
        {
            skeleton.ShowSheet(data.Sheets[0], value != null);
            if (value == null || value == worn?.Name) return;
            worn = data.Attachments.GetValueOrDefault(value) ?? new SpriteSet(value, new string?[data.Sheets.Length]);
            Dress();
        }
    }

    internal void Dress()
    {
        if (worn == null) return;
        for (var i = 0; i < data.Sheets.Length; i++) skeleton.Sprites[data.Sheets[i]] = worn.Sprites[i];
    }
}
