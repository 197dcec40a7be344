using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Registry;
using Game.Fight.Hunters.Moves;

namespace Game.Village.DressingRoom.Skins;

/// <summary>Lets a figure play an attack now and then, with the effect that belongs to its outfit.</summary>
public sealed class PreviewVfx : Component
{
    [NamesClip] public string attackClip = "", idle = "";

    /// <summary>How often the idle clip plays before the next attack.</summary>
    public int idleLoops = 2;

    /// <summary>The effect of the attack. In the template, its clip is the one without an outfit.</summary>
    public ParticleEffect effect = null!;

    const float EffectDelay = 0.12f;   // seconds after the attack has begun

    string defaultClip = "";   // the effect's clip without an outfit
    int loopsPlayed;   // idle loops since the last attack

    /// <summary>Starts the animations. Call this after each change of skins, which rebuilds the figure.</summary>
    public void SetUp()
    {
        if (defaultClip == "") defaultClip = effect.clip;
        var figure = Get<SkeletonGraphic>()!;
        effect.clip = EffectInSkin.VariantOf(defaultClip, SheetDataManager.Instance.hunterMoves.effectInSkins.FindEffectInSkin(figure.skin).value);
        loopsPlayed = idleLoops - 1;
        figure.Animation.Set(idle, loop: true);
        figure.Animation.Completed += AttackAfterIdleLoops;
    }

    void AttackAfterIdleLoops(AnimationEntry entry)
    {
        if (!Object.IsActive || entry.Name != idle || ++loopsPlayed < idleLoops) return;
        loopsPlayed = 0;
        var animation = Get<SkeletonGraphic>()!.Animation;
        animation.Set(attackClip);
        animation.Queue(idle, loop: true);
        CallLater(effect.Play, EffectDelay);
    }
}
