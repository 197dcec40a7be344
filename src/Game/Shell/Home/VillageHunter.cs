using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Combat;
using Game.Data.Saves;
using Game.Shell.Sound;

namespace Game.Shell.Home;

/// <summary>One of the hunters on the village's stage, dressed as the player has dressed him. A tap makes him show a move.</summary>
public sealed class VillageHunter : Component
{
    /// <summary>His place in the save: 0 Zeduz, 1 Rovo.</summary>
    public int hunter;

    /// <summary>What he does while nobody asks anything, and what he can show.</summary>
    public string idle = "";
    public List<string> moves = [];

    /// <summary>One sound for each move.</summary>
    public List<string> sounds = [];

    int next;

    SkeletonGraphic Figure => Object.AllBelow<SkeletonGraphic>(includeHidden: true)[0];

    protected override void OnCreated()
    {
        if (Get<Button>() is { } button) button.Clicked += ShowMove;
    }

    protected override void OnEnabled()
    {
        if (DataManager.Instance is not { isInit: true } save) return;
        var info = save.cis.listCharacter[hunter];
        AnimControlPlayer.Dress(Figure, info.GetSkinID(), info.GetWeaponSkinID());
    }

    void ShowMove()
    {
        var move = next++ % moves.Count;
        Figure.Animation.Set(moves[move]);
        Figure.Animation.Queue(idle, loop: true);
        if (move < sounds.Count) SoundManager.Instance?.PlaySFX(sounds[move], 0.5f);
    }
}
