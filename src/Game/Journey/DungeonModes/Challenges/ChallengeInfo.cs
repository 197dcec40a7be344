using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Shell.Kit;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>A dungeon in the list of challenges, with a small mask for each tier.</summary>
public sealed class ChallengeInfo : Component, ICell
{
    public Image iconImg = null!, paper = null!;
    public Label challengeText = null!;
    public GameObject selectedMarkObj = null!;

    /// <summary>Shown when all tiers are cleared.</summary>
    public GameObject finishMarkObj = null!;

    /// <summary>The masks, one for each tier.</summary>
    public List<ChallengeDifficultyIcon> icons = [];

    int dungeon;
    ChallengeSelectPanel screen = null!;

    public void SetUp(int dungeon, ChallengeSelectPanel screen)
    {
        (this.dungeon, this.screen) = (dungeon, screen);
        iconImg.Sprite = SheetDataManager.Instance.dungeonDataDict[dungeon].icon is { } icon ? SpriteLibrary.Get(icon) : null;
        challengeText.Text = DungeonModeDataSO.NameOf(dungeon);
        var tiers = ChallengeTiers.Of(dungeon);
        for (var tier = 0; tier < icons.Count; tier++) icons[tier].SetUp(tiers.IsDone(tier), tiers.IsOpen(tier));
        finishMarkObj.Shown = tiers.IsAllDone;
        paper.Sprite = SpriteLibrary.Get(tiers.IsOpen(0) ? "ui/row" : "ui/row-done");
        iconImg.grey = tiers.IsOpen(0) ? 0 : 0.8f;
    }

    public void OnSelectChallenge(int tier) => screen.ShowChallengeDetail(dungeon, tier);

    void ICell.Clear() { }   // the list has no empty slots
    bool ICell.Chosen { set => selectedMarkObj.Shown = value; }
}

/// <summary>A small mask that shows whether a tier is cleared, open or locked.</summary>
public sealed class ChallengeDifficultyIcon : Component
{
    // Colours of the paper
    static readonly Color done = Color.Parse("#cfe6d4"), open = Color.Parse("#ffdf9e"), locked = Color.Parse("#c9b795");

    public Graphic paper = null!;
    public Image mask = null!;
    public GameObject finishMarkObj = null!, lockObj = null!;

    public void SetUp(bool isDone, bool isUnlocked)
    {
        (finishMarkObj.Shown, lockObj.Shown) = (isDone, !isUnlocked);
        mask.grey = isUnlocked ? 0 : 0.8f;
        mask.color = Color.White.WithAlpha(isUnlocked ? 1 : 0.45f);
        paper.color = isDone ? done : isUnlocked ? open : locked;
    }
}
