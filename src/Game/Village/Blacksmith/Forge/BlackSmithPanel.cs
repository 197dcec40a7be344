using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Forge;

/// <summary>The smithy: five signboards, one for each of its works.</summary>
public sealed class BlackSmithPanel : SinglePanel<BlackSmithPanel>
{
    /// <summary>Craft, enhance, evolve, combine, reforge.</summary>
    static readonly (Door Door, string Help)[] works =
    [
        (BlacksmithFeature.Craft, "BlackSmith_CraftPanel/Help"), (BlacksmithFeature.Enhance, "BlackSmith_EnhancePanel/Help"),
        (BlacksmithFeature.Evolve, "BlackSmith_EvolPanel/Help"), (BlacksmithFeature.Combine, "BlackSmith_CombinePanel/Help"),
        (BlacksmithFeature.Reforge, "BlackSmith_RerollPanel/Help"),
    ];

    public List<SignBoard> boards = [];

    /// <summary>The smith explains the board under the pointer.</summary>
    public LocalizationTextUI saysText = null!;

    public void SetUp()
    {
        if (IsOpen) return;
        SoundManager.Play("BlackSmithPanel.openSFX");
        saysText.textID = works[0].Help;
        Show();
    }

    public override void Refresh()
    {
        for (var i = 0; i < boards.Count; i++)
        {
            var (door, help) = works[i];
            boards[i].SetUp(door.IsUnlocked ? null : door.Needs, () => saysText.textID = help);
        }
    }

    /// <summary>A board was clicked.</summary>
    public void Open(int work)
    {
        SoundManager.Play(boards[work].lockObj.Shown ? "BlackSmithPanel.lockSFX" : "BlackSmithPanel.boardsSFX");
        works[work].Door.Open();
    }
}

/// <summary>One of the smithy's signboards.</summary>
public sealed class SignBoard : Component, IFrame
{
    /// <summary>What a locked work needs stands in place of what it does.</summary>
    public GameObject lockObj = null!, note = null!, way = null!;

    public Label lockText = null!;
    public TagLook look = null!;

    Action? onPointed;

    public void SetUp(FunctionType? missing, Action onPointed)
    {
        this.onPointed = onPointed;
        lockObj.Shown = missing != null;
        note.Shown = way.Shown = missing == null;
        var level = missing is { } function ? FeatureBook.MissingLevel(function) : null;
        lockText.Object.Shown = level != null;
        lockText.Text = GameUtility.Level(level ?? 0);
    }

    public void Frame()
    {
        if (Engine.Interface.Pointers.Hovered == Object || Selection.Current == Object) onPointed?.Invoke();
    }
}
