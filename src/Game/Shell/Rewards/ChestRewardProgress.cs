using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Shell.Rewards;

/// <summary>A progress bar with three chests that light up when it reaches them.</summary>
public sealed class ChestRewardProgress : Component
{
    const float MostPoints = 25;   // points of a full bar
    const float BarWidth = 430;   // canvas units
    const float ChestHeight = 60.8f;   // of the chests above the bar, in canvas units
    static readonly Color lockColor = new(0.6f, 0.6f, 0.6f, 1);   // darkens chests that are not reached yet

    public Image progressBar = null!;

    /// <summary>A marker that moves with the end of the filled part.</summary>
    public Rect head = null!;

    public List<Image> chests = [];

    /// <summary>The points that each chest needs.</summary>
    [NotAuthored] public IReadOnlyList<int> requires = [5, 10, 25];

    /// <summary>The points that the player has. Call <see cref="DoSetUp"/> after changing them.</summary>
    public int current;

    readonly bool[] chestCheck = new bool[3];   // which chests are lit

    protected override void OnEnabled() => DoSetUp();

    /// <summary>Locks all chests, then fills the bar from 0 to the player's points.</summary>
    public void DoSetUp()
    {
        StopAllRoutines();
        for (var i = 0; i < chests.Count; i++)
        {
            chestCheck[i] = false;
            chests[i].Rect.At = new Vector2(PlaceOnBar(requires[i]), ChestHeight);
            chests[i].color = lockColor;
        }
        Set(0);
        StartRoutine(Fill());
    }

    /// <summary>The place of a number of points on the bar, in canvas units from its middle.</summary>
    static float PlaceOnBar(float points) => Math.Min(1, points / MostPoints) * BarWidth - BarWidth / 2;

    /// <summary>Fills the bar to the player's points, after a pause.</summary>
    IEnumerator<Wait> Fill()
    {
        yield return Wait.Seconds(0.7f);
        var (shown, pace) = (0f, 0f);
        while (shown < current - 0.02f)
        {
            shown += (current - shown) * pace;
            pace = Math.Min(pace + Clock.FrameSeconds / 3, 0.15f);
            Set(shown);
            yield return Wait.Frame;
        }
        Set(current);
    }

    /// <summary>Fills the bar to a number of points, and lights up the chests that it reaches.</summary>
    public void Set(float current)
    {
        progressBar.Fill = current / MostPoints;
        head.At = new Vector2(PlaceOnBar(current), 0);
        for (var i = 0; i < chests.Count; i++)
        {
            if (chestCheck[i] || requires[i] > current) continue;
            chestCheck[i] = true;
            DoPopUp(i);
        }
    }

    /// <summary>Lights up a chest, with an animation.</summary>
    public void DoPopUp(int index) => StartRoutine(Pop(chests[index]));

    static IEnumerator<Wait> Pop(Image chest)
    {
        for (var angle = 0f; angle < MathF.Tau; angle += MathF.PI / 18)
        {
            chest.color = Color.Lerp(chest.color, Color.White, 0.15f);
            chest.Object.Scale = new Vector2(1 + MathF.Sin(angle) / 20);
            yield return Wait.Frame;
        }
        (chest.color, chest.Object.Scale) = (Color.White, Vector2.One);
    }
}
