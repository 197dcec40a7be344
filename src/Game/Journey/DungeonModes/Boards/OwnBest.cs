using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Kit;

namespace Game.Journey.DungeonModes.Boards;

/// <summary>Something that can still be won, and what it brings.</summary>
public readonly record struct NextAim(string Name, List<RewardPackage> Rewards);

/// <summary>The upper part of a board on which nobody else plays: the player's best, large, with its medal, and what comes next.</summary>
public sealed class OwnBest : Component
{
    const int Medals = 3;

    public Image medal = null!;
    public Label scoreText = null!, noteText = null!;
    public List<AimRow> rows = [];

    /// <param name="note">Such as the time that it took.</param>
    public void SetUp(long score, string note, IEnumerable<NextAim> aims)
    {
        (scoreText.Text, noteText.Text) = (GameUtility.Amount((int)score), note);
        rows.Fill(aims.Index(), static (row, aim) => row.SetUp(aim.Item, isFirst: aim.Index == 0));
        ShowMedal(null);
    }

    /// <summary>The medal of its place, from 0. It waits pale for the first result.</summary>
    public void ShowMedal(int? place)
    {
        medal.Sprite = SpriteLibrary.Get($"icons/signs/place-{Math.Clamp(place ?? 0, 0, Medals - 1) + 1}");
        (medal.grey, medal.color) = place == null ? (1, Color.White.WithAlpha(0.45f)) : (0, Color.White);
    }
}

/// <summary>A line with something that can be won.</summary>
public sealed class AimRow : Component
{
    public Label nameText = null!;
    public RewardStripView rewards = null!;

    public void SetUp(NextAim aim, bool isFirst)
    {
        nameText.Text = isFirst ? string.Format(LocalizationHandler.GetText("LeaderBoardPanel/Next", "Next: {0}"), aim.Name) : aim.Name;
        rewards.SetUp(aim.Rewards);
    }
}
