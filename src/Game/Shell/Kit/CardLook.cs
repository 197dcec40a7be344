using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Registry;

namespace Game.Shell.Kit;

/// <summary>The look of an item's card: border by quality, picture, amount, level and marks.</summary>
public sealed class CardLook : Component, ILook
{
    static readonly string[] Portraits = ["ui/portrait-zeduz", "ui/portrait-rovo"];   // by number of the hunter
    static readonly Vector2 ArrowInset = new(9, 12);   // canvas units from the card's corner to the arrow, see Gain

    string quality = "Common", count = "", level = "";
    Sprite? icon;
    bool isNew, selected, locked, claimed;
    bool isCreated;   // until then, changes are only stored, and the card is not updated
    int gain, wornBy = -1;

    public Image? frame, picture;
    public Image? gainMark;   // the arrow of Gain
    public Image? wornMark;   // the portrait of the hunter who wears the piece
    public Label? countText, levelText;
    public GameObject? newMark, selectedMark, lockedMark, claimedMark;

    /// <summary>The name of the quality, such as "Legendary"; empty for an empty slot.</summary>
    public string Quality { get => quality; set => Set(ref quality, value); }
    public Sprite? Icon { get => icon; set => Set(ref icon, value); }
    public string Count { get => count; set => Set(ref count, value); }
    public string Level { get => level; set => Set(ref level, value); }

    /// <summary>The player has not looked at the item yet.</summary>
    public bool IsNew { get => isNew; set => Set(ref isNew, value); }
    public bool Selected { get => selected; set => Set(ref selected, value); }

    /// <summary>The reward has not been earned yet: marked with a lock.</summary>
    public bool Locked { get => locked; set => Set(ref locked, value); }

    /// <summary>The reward has been claimed: pale, with a check mark.</summary>
    public bool Claimed { get => claimed; set => Set(ref claimed, value); }

    /// <summary>Shows an arrow up (above 0: better than the worn piece), down (below 0: worse) or none (0).</summary>
    public int Gain { get => gain; set => Set(ref gain, value); }

    /// <summary>The number of the hunter who wears the piece; -1 if it is not worn.</summary>
    public int WornBy { get => wornBy; set => Set(ref wornBy, value); }

    protected override void OnCreated()
    {
        isCreated = true;
        Refresh();
    }

    /// <summary>Stores a value. If it has changed, updates the card.</summary>
    void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (isCreated) Refresh();
    }

    void Refresh()
    {
        frame?.Sprite = SpriteLibrary.Get(quality.Length == 0 ? SheetDataManager.Instance.equipInfo.emptySlot : $"ui/card-{quality}");
        picture?.Sprite = icon;
        picture?.color = Color.White.WithAlpha(quality.Length == 0 ? 0.3f : 1);   // an empty slot shows a pale picture of what belongs there
        countText?.Text = count;
        levelText?.Text = level;
        newMark?.Shown = isNew;
        selectedMark?.Shown = selected;
        lockedMark?.Shown = locked;
        claimedMark?.Shown = claimed;
        if (gainMark?.Object.Placement is Rect corner)   // scrolls show their amount in the other corner
            (corner.Dock, corner.At) = count.Length > 0 ? (Dock.BottomLeft, ArrowInset) : (Dock.BottomRight, ArrowInset * new Vector2(-1, 1));
        ShowMark(gainMark, gain == 0 ? null : gain > 0 ? "icons/stats/stat-up" : "icons/stats/stat-down");
        ShowMark(wornMark, Portraits.ElementAtOrDefault(wornBy));
    }

    /// <summary>Shows a mark with this picture. Null hides the mark.</summary>
    static void ShowMark(Image? mark, string? picture)
    {
        if (mark is null) return;
        if (picture != null) mark.Sprite = SpriteLibrary.Get(picture);
        mark.Object.Shown = picture != null;
    }
}
