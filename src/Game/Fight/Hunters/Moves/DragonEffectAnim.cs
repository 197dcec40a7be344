using System.Numerics;
using Engine.Objects;
using Engine.Skeletons;

namespace Game.Fight.Hunters.Moves;

/// <summary>A large figure that plays one animation and disappears, such as the dragons of the ultimates.</summary>
public sealed class DragonEffectAnim : Component
{
    const string startAnim = "start";

    SkeletonRenderer anim = null!;
    Action<AnimationEntry>? hide;   // hides the figure when its animation ends

    /// <summary>Creates the figure, hidden until <see cref="PlayEffect"/>.</summary>
    public static DragonEffectAnim Make(string figure)
    {
        var stage = new GameObject(figure, shown: false);
        var anim = stage.Add(new SkeletonRenderer { figure = figure, order = 45 });
        return stage.Add(new DragonEffectAnim { anim = anim });
    }

    /// <summary>Shows the figure, plays its animation once and hides it again.</summary>
    public void PlayEffect(Vector2 at, int facing)
    {
        Object.Position = at;
        Object.Facing = facing;
        Object.Show();
        anim.Animation.Set(startAnim).Completed += hide ??= _ => Object.Hide();
    }
}
