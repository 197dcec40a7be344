using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Kit;

namespace Game.Journey.DungeonModes.Leaderboards;

/// <summary>The upper part of a local leaderboard: the player's best result with its medal, and the next goals.</summary>
public sealed class OwnBestResult : Component
{
    const int Medals = 3;   // how many different ones exist

    public Image medal = null!;
    public Label scoreText = null!, noteText = null!;
    public List<NextGoalRow> rows = [];

    /// <param name="note">Shown beside the score, such as the time.</param>
    public void SetUp(long score, string note, IEnumerable<NextGoal> goals)
    {
        (scoreText.Text, noteText.Text) = (GameUtility.Amount((int)score), note);
        rows.Fill(goals.Index(), static (row, goal) => row.SetUp(goal.Item, isFirst: goal.Index == 0));
    }

    /// <summary>Shows the medal for a place, counted from 0; from the third on always the same. Without a result it is pale.</summary>
    public void ShowMedal(int? place)
    {
        medal.Sprite = SpriteLibrary.Get($"icons/signs/place-{Math.Clamp(place ?? 0, 0, Medals - 1) + 1}");
        (medal.grey, medal.color) = place == null ? (1, Color.White.WithAlpha(0.45f)) : (0, Color.White);
    }
}
