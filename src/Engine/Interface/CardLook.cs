using Engine.Drawing;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Fills an item's card: border by quality, icon, count and level, and the marks for new, selected and locked.</summary>
public sealed class CardLook : Component
{
    string quality = "Common", count = "", level = "";
    Sprite? icon;
    bool isNew, selected, locked;

    public Image? frame, picture;
    public Label? countText, levelText;
    public GameObject? newMark, selectedMark, lockedMark;

    /// <summary>The quality's name, as in "Legendary". Without one it is an empty slot.</summary>
    public string Quality { get => quality; set => Set(ref quality, value); }
    public Sprite? Icon { get => icon; set => Set(ref icon, value); }
    public string Count { get => count; set => Set(ref count, value); }
    public string Level { get => level; set => Set(ref level, value); }
    public bool IsNew { get => isNew; set => Set(ref isNew, value); }
    public bool Selected { get => selected; set => Set(ref selected, value); }
    public bool Locked { get => locked; set => Set(ref locked, value); }

    protected internal override void OnCreated() => Refresh();

    void Set<T>(ref T field, T value)
    {
        field = value;
        if (IsCreated) Refresh();
    }

    void Refresh()
    {
        frame?.Sprite = SpriteLibrary.Get(quality.Length == 0 ? "ui/slot-empty" : $"ui/card-{quality}");
        picture?.Sprite = icon;
        picture?.color = Color.White.WithAlpha(quality.Length == 0 ? 0.3f : 1);   // an empty slot shows what belongs there
        countText?.Text = count;
        levelText?.Text = level;
        newMark?.Shown = isNew;
        selectedMark?.Shown = selected;
        lockedMark?.Shown = locked;
    }
}
