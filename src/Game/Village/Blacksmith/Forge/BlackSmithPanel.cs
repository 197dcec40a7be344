using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Forge;

/// <summary>The smithy's menu: a signboard for each forge screen.</summary>
public sealed class BlackSmithPanel : SinglePanel<BlackSmithPanel>
{
    /// <summary>The forge screens in the order of <see cref="boards"/>, and the keys of their explanations.</summary>
    static readonly (Door Door, string Help)[] screens =
    [
        (BlacksmithFeature.Craft, "BlackSmith_CraftPanel/Help"), (BlacksmithFeature.Enhance, "BlackSmith_EnhancePanel/Help"),
        (BlacksmithFeature.Evolve, "BlackSmith_EvolPanel/Help"), (BlacksmithFeature.Combine, "BlackSmith_CombinePanel/Help"),
        (BlacksmithFeature.Reforge, "BlackSmith_RerollPanel/Help"),
    ];

    /// <summary>The signboards. A press on one opens its forge screen.</summary>
    public List<SignBoard> boards = [];

    /// <summary>The smith's explanation of the selected board.</summary>
    public LocalizationTextUI saysText = null!;

    public void SetUp()
    {
        if (IsOpen) return;
        SoundManager.Play("BlackSmithPanel.openSFX");
        saysText.textID = screens[0].Help;
        Show();
    }

    public override void Refresh()
    {
        for (var i = 0; i < boards.Count; i++)
        {
            var (door, help) = screens[i];
            boards[i].SetUp(door.IsUnlocked ? null : door.Needs, () => saysText.textID = help);
        }
    }

    /// <summary>Opens the forge screen of a board. A locked one only shows a message.</summary>
    public void Open(int board)
    {
        SoundManager.Play(boards[board].lockObj.Shown ? "BlackSmithPanel.lockSFX" : "BlackSmithPanel.boardsSFX");
        screens[board].Door.Open();
    }
}

/// <summary>A signboard in the smithy: the button of a forge screen.</summary>
public sealed class SignBoard : Component, IFrame
{
    /// <summary>The lock with the missing level. Shown on a board that cannot be used yet.</summary>
    public GameObject lockObj = null!;

    /// <summary>The line below the title, and the arrow at the right edge. Hidden on a locked board.</summary>
    public GameObject note = null!, arrow = null!;

    /// <summary>The account level that unlocks the board.</summary>
    public Label lockText = null!;

    Action? onSelected;   // called in every frame while the board is hovered or selected

    /// <param name="missing">The locked feature; null if the board can be used.</param>
    /// <param name="onSelected">Called in every frame while the board is hovered or selected.</param>
    public void SetUp(FunctionType? missing, Action onSelected)
    {
        this.onSelected = onSelected;
        lockObj.Shown = missing != null;
        note.Shown = arrow.Shown = missing == null;
        var level = missing is { } function ? FeatureRegistry.MissingLevel(function) : null;
        lockText.Object.Shown = level != null;
        lockText.Text = GameUtility.Level(level ?? 0);
    }

    /// <summary>Calls back while the board is hovered, or selected and no other is hovered, so that the smith explains it.</summary>
    public void Frame()
    {
        if ((Pointers.Hovered?.Get<SignBoard>()?.Object ?? Selection.Current) == Object) onSelected?.Invoke();
    }
}
