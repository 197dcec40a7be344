using System.Numerics;
using Engine.Objects;
using Engine.Skeletons;

namespace Game.Fight.Moves;

/// <summary>A great figure that plays its part once and is gone: the dragons of the ultimates.</summary>
public sealed class DragonEffectAnim : Component
{
    const string startAnim = "start";

    SkeletonRenderer anim = null!;
    Action<AnimationEntry>? goAway;

    /// <summary>A hidden one, ready to be played.</summary>
    public static DragonEffectAnim Make(string figure)
    {
        var stage = new GameObject(figure, shown: false);
        var anim = stage.Add(new SkeletonRenderer { figure = figure, order = 45 });
        return stage.Add(new DragonEffectAnim { anim = anim });
    }

    public void PlayEffect(Vector2 at, int facing)
    {
        Object.Position = at;
        Object.Facing = facing;
        Object.Show();
        anim.Animation.Set(startAnim).Completed += goAway ??= _ => Object.Hide();
    }
}
