/*
 * Turns the player's saved level and experience into one displayed goal. ShowNext picks the goal
 * and passes it to Show, which fills the four elements, or hides the object if none is left. The
 * strip doesn't follow later changes by itself: it shows them at the next call of ShowNext.
 */
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Data;
using Game.Data.Localization;
using Game.Data.Saves;
using Game.Registry;

namespace Game.Shell.Home;

/// <summary>What the player works towards next: the nearest feature that a level opens, then the next hunter rank.</summary>
public sealed class GoalStrip : Component
{
    /// <summary>Entries of the unlock table with the text and picture that stand for them.</summary>
    static readonly (int Function, string Text, string Icon)[] features =
    [
        ((int)FunctionType.Shop, "HomeController/Shop", "ui/icon-shop"),
        ((int)FunctionType.Combine, "BlackSmithPanel/Combine", "ui/icon-forge"),
        ((int)FunctionType.Evolve, "BlackSmithPanel/Evolve", "ui/icon-enhance"),
        (11, "ChallengeSelectPanel/Title", "ui/icon-sword"),
        (10, "HomeController/Tower", "ui/icon-tower"),
    ];

    public Image icon = null!, bar = null!;
    public Label title = null!, detail = null!;

    public void ShowNext()
    {
        var user = DataManager.Instance.userSaveData;
        var levels = SheetDataManager.Instance.functionUnlockData.unlockLevels;
        // Among features with the same level, the one listed first wins, as OrderBy is stable. If
        // none is left, the result is a default tuple, whose Text is null.
        var next = features.Where(feature => levels[feature.Function] > user.level).OrderBy(feature => levels[feature.Function]).FirstOrDefault();
        if (next.Text != null) Show(next.Icon, LocalizationHandler.GetText(next.Text), levels[next.Function], user);
        else if (user.GetNextRank() is { } rank) Show("ui/icon-honour", rank.Title, rank.requiredLevel, user);
        else Object.Hide();
    }

    void Show(string picture, string name, int level, UserData user)
    {
        icon.Sprite = SpriteLibrary.Get(picture);
        title.Text = name;
        detail.Text = string.Format(LocalizationHandler.GetText("UnlockLevel/Text"), level);
        // Counts from level 1: at level 4 with half the experience, a goal at level 8 gives 3.5 /
        // 7 = 0.5. Max prevents a division by zero for a goal at level 1.
        bar.Fill = (user.level - 1 + (float)user.exp / UserData.GetRequireExp(user.level)) / Math.Max(1, level - 1);
        Object.Show();
    }
}
