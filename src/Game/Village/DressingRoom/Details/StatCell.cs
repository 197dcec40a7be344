using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Items;

namespace Game.Village.DressingRoom.Details;

/// <summary>One stat of a piece: its sign and what it gives. A sleeping one is pale and says from which level on it wakes.</summary>
public sealed class StatCell : Component
{
    const float Asleep = 0.45f;

    static readonly Color sleepingPaper = Color.Parse("#dcc79f");

    public Image sign = null!, paper = null!;
    public Label value = null!;
    public Label? note;

    public void SetUp(Stat stat, bool isAwake, string note = "")
    {
        Object.Show();
        sign.Sprite = Sign(stat);
        sign.color = Color.White.WithAlpha(isAwake ? 1 : Asleep);
        value.Text = $"+{Text(stat)}";
        value.color = value.color.WithAlpha(isAwake ? 1 : 0.6f);
        paper.color = isAwake ? Color.White : sleepingPaper;
        this.note?.Text = note;
    }

    public static Sprite Sign(Stat stat) => SpriteLibrary.Get($"icons/stats/{(int)stat.name}");

    /// <summary>1,020 or 12%.</summary>
    public static string Text(Stat stat) => GameUtility.Amount(stat.value) + (stat.name >= Core.Data.StatName.attPercent ? "%" : "");
}
