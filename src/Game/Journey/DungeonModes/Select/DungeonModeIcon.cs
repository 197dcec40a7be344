using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon;

namespace Game.Journey.DungeonModes.Select;

/// <summary>A dungeon in the carousel, drawn as a small theatre. At the sides it also shows the player's progress.</summary>
public sealed class DungeonModeIcon : Component, IFrame, ISelectable
{
    const float RestingCurtainScale = 1;   // horizontal scale of the curtains while the carousel stands still
    const float TurningCurtainScale = 1.75f;   // horizontal scale of the curtains while the carousel turns
    const float OpenCurtainScale = 0.25f;   // horizontal scale of the curtains while the dungeon is being started
    const float EasePerFrame = 0.2f;   // share of the remaining distance by which the curtains move
    const float MinMiddleScale = 0.95f;   // a larger icon is in the middle

    static readonly Color lockedColor = Color.Parse("#6a5f90");
    static readonly Color sideColor = Color.Parse("#b9b2cf");   // of a dungeon at the side

    public Image icon = null!;
    public GameObject lockObj = null!;
    public GameObject note = null!;   // the paper with the progress, hidden in the middle
    public GameObject noteCheck = null!;   // shown on the note of a cleared dungeon
    public GameObject noteLock = null!;   // shown on the note of a locked dungeon
    public Label titleText = null!, stageText = null!;
    public Image ribbon = null!;
    public List<GameObject> curtains = [];

    Action? onSelected;
    bool isInMiddle;

    public CycleItemData data { get; private set; }

    /// <summary>The dungeon is being started: the curtains open completely.</summary>
    [NotAuthored] public bool isEntered;

    public Rect Rect => (Rect)Object.Placement!;

    public void SetUp(CycleItemData data)
    {
        (this.data, isEntered) = (data, false);
        icon.Sprite = SpriteLibrary.Get($"modes/dungeon-{data.id + 1}");
        icon.grey = data.isUnlocked ? 0 : 0.4f;
        lockObj.Shown = !data.isUnlocked;
        ribbon.Sprite = SpriteLibrary.Get(data.isUnlocked ? "ui/ribbon-plum" : "ui/ribbon-indigo");
        noteCheck.Shown = data.isUnlocked && DungeonProgress.Of(data.id).IsCleared;
        noteLock.Shown = !data.isUnlocked;
        WriteTexts();
    }

    /// <summary>Writes the name and the progress in the current language.</summary>
    public void WriteTexts()
    {
        titleText.Text = DungeonModeDataSO.NameOf(data.id);
        var progress = DungeonProgress.Of(data.id);
        stageText.Text =
            !data.isAvailable ? LocalizationHandler.GetText("Adventure/ComingSoon")
            : !data.isUnlocked ? LocalizationHandler.GetText("Dungeon/Lock", "Locked")
            : progress.IsCleared ? LocalizationHandler.GetText("ChapterSelect/Cleared")
            : progress.Text;
    }

    /// <summary>Sets what a click does, in place of the former action; null for nothing.</summary>
    public void AddListenner(Action? onSelected) => this.onSelected = onSelected;

    public void OnSelect() => onSelected?.Invoke();

    /// <summary>Updates the light, the note and the curtains in every frame.</summary>
    public void Frame()
    {
        isInMiddle = Object.Scale.X > MinMiddleScale;
        note.Shown = !isInMiddle;
        icon.color = !data.isUnlocked ? lockedColor : isInMiddle ? Color.White : sideColor;
        var turns = Owner<CycleViewHandler>() is { isProcessing: true };
        var wide = isEntered ? OpenCurtainScale : turns ? TurningCurtainScale : RestingCurtainScale;
        foreach (var curtain in curtains)
            curtain.Scale = new Vector2(curtain.Scale.X + (MathF.Sign(curtain.Scale.X) * wide - curtain.Scale.X) * EasePerFrame, 1);
    }

    // Keys: left and right turn the carousel, Enter starts the dungeon in the middle. It stays selected while it opens.

    bool ISelectable.Selectable => Owner<CycleViewHandler>()?.IconAt(0) == this;
    bool ISelectable.IsMain => true;

    void ISelectable.Choose()
    {
        if (!isEntered) OnSelect();
    }

    bool ISelectable.Turn(int direction)
    {
        if (isEntered) return true;
        var carousel = Owner<CycleViewHandler>()!;
        if (direction > 0) carousel.Next();
        else carousel.Previous();
        Selection.Select(carousel.IconAt(0).Object);
        return true;
    }
}

/// <summary>The player's progress in a dungeon: of the waiting run, or else of the best one.</summary>
/// <param name="Won">How many stages are won.</param>
/// <param name="Stages">How many stages the dungeon has.</param>
/// <param name="IsRunning">A run is waiting to be continued.</param>
public readonly record struct DungeonProgress(int Won, int Stages, bool IsCleared, bool IsRunning)
{
    const int UsualStages = 30;   // of dungeons that are only announced

    public static DungeonProgress Of(int id)
    {
        var stages = SheetDataManager.Instance.dungeonMapData.dungeonStageData.TryGetValue(id, out var dungeon) ? dungeon.stages.Count : UsualStages;
        var run = DataManager.Instance.dungeonSave.GetSave(id) ?? new DungeonSaveData();
        return new DungeonProgress(run.IsRunning ? run.stage : run.isFinished ? stages : run.bestStage, stages, run.isFinished, run.IsRunning);
    }

    /// <summary>"Stage 13/30" for a waiting run, "Stage 1/30" if no stage was ever won, otherwise the best result.</summary>
    public string Text => IsRunning || Won == 0
        ? string.Format(LocalizationHandler.GetText("InGame/StageBanner"), Won + 1, Stages)
        : string.Format(LocalizationHandler.GetText("Dungeon/Best"), Won, Stages);

    /// <summary>The share of the stages that are won, from 0 to 1.</summary>
    public float Share => (float)Won / Stages;
}
