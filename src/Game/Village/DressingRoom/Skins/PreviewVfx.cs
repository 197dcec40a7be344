using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Registry;
using Game.Fight.Moves;

namespace Game.Village.DressingRoom.Skins;

/// <summary>Lets a figure strike now and then, with the light that its outfit gives to blows.</summary>
public sealed class PreviewVfx : Component
{
    [NamesClip] public string strike = "", idle = "";

    /// <summary>How often it stands still before the next blow.</summary>
    public int rests = 2;

    /// <summary>Plays with the blow; its clip is the plain one.</summary>
    public ParticleEffect effect = null!;

    const float BeforeBlow = 0.12f;

    string plain = "";
    int rested;

    /// <summary>After each change of clothes: the figure is a new one then.</summary>
    public void SetUp()
    {
        if (plain == "") plain = effect.clip;
        var figure = Get<SkeletonGraphic>()!;
        effect.clip = EffectInSkin.VariantOf(plain, SheetDataManager.Instance.hunterMoves.effectInSkins.FindEffectInSkin(figure.skin).value);
        rested = rests - 1;
        figure.Animation.Set(idle, loop: true);
        figure.Animation.Completed += OnCompleted;
    }

    void OnCompleted(AnimationEntry entry)
    {
        if (!Object.IsActive || entry.Name != idle || ++rested < rests) return;
        rested = 0;
        var animation = Get<SkeletonGraphic>()!.Animation;
        animation.Set(strike);
        animation.Queue(idle, loop: true);
        CallLater(effect.Play, BeforeBlow);
    }
}
