using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Hunters;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Village.DressingRoom.Hunters;

/// <summary>The page for ability points, which the player can move freely between three stats.</summary>
public sealed class PointBoard : BoardInf
{
    public Label pointLeftTmp = null!;   // the number of free points
    public Label pointLeftText = null!;   // the words beside it
    public GameObject resetBtn = null!;

    /// <summary>The lines for defence, health and attack. Their indices are the "stat" in the methods below.</summary>
    public List<PointLine> lines = [];

    static CharacterBoard Board => Inventory.Instance!.cBoard;
    static CharacterInfo Hunter => Board.currentCharacter;

    protected override void OnCreated()
    {
        base.OnCreated();
        foreach (var (stat, line) in lines.Index())
            line.Stepped += step =>
            {
                if (step > 0) OnIncrease(stat);
                else OnDecrease(stat);
            };
    }

    public override void SetUp()
    {
        Init();
        Active();
    }

    /// <summary>Shows the points of the current hunter. Also called after each change.</summary>
    public void Init()
    {
        var (hunter, info) = (Hunter, SheetDataManager.Instance.gameInfo);
        pointLeftTmp.Text = hunter.remainPoint.ToString();
        pointLeftText.Text = LocalizationHandler.GetText(hunter.remainPoint == 1 ? "Inventory/Point/PointLeft" : "Inventory/Point/PointsLeft").Trim(' ', ':');
        resetBtn.Shown = hunter.defPoint + hunter.hpPoint + hunter.attPoint > 0;
        int[][] perPoint = [info.defIncreasementPerPoints, info.hpIncreasementPerPoints, info.attackIncreasementPerPoints];
        for (var stat = 0; stat < lines.Count; stat++)
        {
            var spent = SpentPoints(hunter, stat);
            lines[stat].Show(spent, spent * perPoint[stat][hunter.id], canAdd: hunter.remainPoint > 0);
        }
    }

    /// <summary>How many points a hunter has spent on a stat.</summary>
    static ref int SpentPoints(CharacterInfo hunter, int stat)
    {
        if (stat == 0) return ref hunter.defPoint;
        if (stat == 1) return ref hunter.hpPoint;
        return ref hunter.attPoint;
    }

    /// <summary>Spends a free point on a stat, if there is one.</summary>
    public void OnIncrease(int stat)
    {
        if (Hunter.remainPoint <= 0) return;
        SpendPoints(stat, 1);
        lines[stat].Bounce();
        SoundManager.Play("PointBoard.increaseSFX", stat);
    }

    /// <summary>Takes a point back from a stat, if it has one.</summary>
    public void OnDecrease(int stat)
    {
        if (SpentPoints(Hunter, stat) <= 0) return;
        SpendPoints(stat, -1);
        SoundManager.Play("PointBoard.decreaseSFX", stat);
    }

    /// <summary>Spends free points on a stat. A negative number takes points back.</summary>
    void SpendPoints(int stat, int points)
    {
        SpentPoints(Hunter, stat) += points;
        Hunter.remainPoint -= points;
        UpdateAfterChange();
    }

    /// <summary>Updates the hunter's stats, the save, the red dots and the page.</summary>
    void UpdateAfterChange()
    {
        Board.UpdateStatInfo();
        DataManager.Instance.userSaveData.Update();
        NoticeIcon.RecheckState();
        Init();
    }

    /// <summary>Asks the player, then resets the points.</summary>
    public async void OnClickReset()
    {
        if (await ConfirmPanel.Ask(LocalizationHandler.GetText("ConfirmResetPointPopup/Question"))) ResetPoint();
    }

    /// <summary>Makes all spent points of the shown hunter free again.</summary>
    public void ResetPoint()
    {
        Hunter.OnResetPoint();
        SoundManager.Play("PointBoard.resetSFX");
        UpdateAfterChange();
    }
}

/// <summary>A stat on the page for ability points. Holding plus or minus keeps changing it.</summary>
public sealed class PointLine : Component, IFrame
{
    public Label bonus = null!;   // how much the spent points add to the stat
    public Label points = null!;   // how many are spent
    public Button plus = null!, minus = null!;
    public GameObject sign = null!;

    StepButtons steps = null!;

    /// <summary>Raised with 1 for a point more, -1 for a point less.</summary>
    public event Action<int>? Stepped;

    protected override void OnCreated() => steps = new StepButtons(minus, plus, step => Stepped?.Invoke(step));

    public void Frame()
    {
        if (Inventory.Instance != null) steps.Run();   // the dressing room may close while a button is held
    }

    /// <param name="spent">How many points are spent on the stat.</param>
    /// <param name="gain">How much they add to the stat.</param>
    /// <param name="canAdd">There are free points left.</param>
    public void Show(int spent, int gain, bool canAdd)
    {
        bonus.Text = $"+{GameUtility.Amount(gain)}";
        points.Text = spent.ToString();
        plus.Object.Shown = canAdd;
        minus.Object.Shown = spent > 0;
    }

    /// <summary>Makes the stat's sign pulse.</summary>
    public void Bounce() => (sign.Get<UIButtonAnimation>() ?? sign.Add<UIButtonAnimation>()).Pulse();
}
