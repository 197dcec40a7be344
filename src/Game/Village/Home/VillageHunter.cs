using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.Home;

/// <summary>One of the hunters in the village. A click makes the hunter show a move.</summary>
public sealed class VillageHunter : Component
{
    [NamesClip] public string idle = "";
    [NamesClip] public List<string> moves = [];   // clips to show, one per click, in order

    /// <summary>One sound for each move.</summary>
    [NamesSound] public List<string> sounds = [];

    /// <summary>The dialogue line that introduces the hunter, as a text key.</summary>
    [NamesText] public string introduction = "";

    /// <summary>The clip that plays while a dialogue introduces the hunter.</summary>
    [NamesClip] public string greeting = "";

    int next;   // index of the next move

    SkeletonGraphic Figure => Object.AllBelow<SkeletonGraphic>(includeHidden: true)[0];

    protected override void OnCreated()
    {
        if (Get<Button>() is { } button) button.Clicked += ShowMove;
    }

    protected override void OnEnabled() => DialogBox.onLine += Greet;

    protected override void OnDisabled() => DialogBox.onLine -= Greet;

    /// <summary>Called for each line of a dialogue. Only the one that introduces this hunter plays the greeting.</summary>
    void Greet(string line)
    {
        if (line == introduction) Show(greeting);
    }

    /// <summary>Plays a clip once, then the idle one.</summary>
    void Show(string clip)
    {
        Figure.Animation.Set(clip);
        Figure.Animation.Queue(idle, loop: true);
    }

    /// <summary>Shows the next move, with its sound.</summary>
    void ShowMove()
    {
        var move = next++ % moves.Count;
        Show(moves[move]);
        if (move < sounds.Count) SoundManager.Instance?.PlaySFX(sounds[move], 0.5f);
    }
}
