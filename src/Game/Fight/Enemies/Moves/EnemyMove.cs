using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Shell.Sound;

namespace Game.Fight.Enemies.Moves;

/// <summary>
/// Base of all moves of enemies: attacks, sounds, and effects that belong to the enemy. Running and leaping are in
/// EnemyMove.Running.cs.
/// </summary>
public abstract partial class EnemyMove : AttackScriptableObject
{
    const float GiantSize = 1.6f;   // factor on the size of effects, for giants
    const float HunterMiddle = 1.4f;   // height of a hunter's middle above its feet, in units

    /// <summary>
    /// The name of the move's tab, under which templates also list it. By default it is that of the class, which some moves
    /// share.
    /// </summary>
    public string name;

    /// <summary>Chance in percent to make the move when the distance has chosen it, and not a random other one.</summary>
    public int rateAttack { get; private set; } = 100;
    int rateTrueAttackGiant = 100;   // rateAttack for giants

    /// <summary>Reach of giants, in units.</summary>
    float rangeGiant = 1;

    /// <summary>
    /// Largest distance to the target, in units, at which the move may randomly replace another one. It may exceed the reach: for
    /// charges, leaps and shots it is unlimited.
    /// </summary>
    public float randomReach { get; private set; } = float.PositiveInfinity;

    /// <summary>Whether the move only hits hunters on the enemy's own floor, as waves along the ground do, not on higher ones.</summary>
    public virtual bool IsLow => false;

    /// <summary>Hits or shots since the move began, if the move counts them. It begins at 0.</summary>
    protected int count;

    IEnumerable<Wait>? slashes;   // what SlashTwice returns, kept for later runs of the move
    Func<bool>? hasEnded;   // HasEnded as a delegate, kept to save memory

    (string Name, double End) playing;   // the animation that a move waits for, and the game time of its end

    /// <summary>The enemy that this clone belongs to.</summary>
    protected EnemyController Enemy { get; private set; } = null!;

    protected EnemyMove() => name = GetType().Name;

    /// <summary>Reads the columns that all moves share. The row "giant" is there if giants make the move too.</summary>
    public override void Read(GSheetData tab)
    {
        (attackName, hitNumber, range, rateAttack) = (tab[1]["name"], tab[1].Int("hits"), tab[1].Dec("reach"), tab[1].Int("keep chance %"));
        (rangeGiant, rateTrueAttackGiant) = tab.Count > 2 && tab[2]["size"] == "giant"
            ? (tab[2].Dec("reach", whenBlank: rangeGiant), tab[2].Int("keep chance %"))
            : (range, rateAttack);
        if (tab.Has("surprises up to")) randomReach = tab[1].Dec("surprises up to");
        listHits = [.. tab.Rows.Take(hitNumber).Select(EnemyHitCells.Read)];
        CellFields.Fill(this, tab);
    }

    /// <summary>Largest distance to the target at which the enemy chooses this move, in units.</summary>
    public float ReachFor(bool isGiant) => isGiant ? rangeGiant : range;

    /// <summary>Chance in percent that no random move replaces this one.</summary>
    public int KeepChanceFor(bool isGiant) => isGiant ? rateTrueAttackGiant : rateAttack;

    /// <summary>Copies the move for an enemy, with reach and chance for its size, and creates the copy's effects.</summary>
    public override AttackScriptableObject InitNew(Character character, AttackHolderScriptableObject owner)
    {
        var clone = (EnemyMove)base.InitNew(character, owner);
        clone.Enemy = (EnemyController)character;
        (clone.range, clone.rateAttack) = (ReachFor(character.isGiant), KeepChanceFor(character.isGiant));
        clone.OnInit();
        return clone;
    }

    /// <summary>Called once per clone, to create its effects.</summary>
    protected virtual void OnInit() { }

    public override void Attack(Character character)
    {
        count = 0;
        base.Attack(character);
    }

    /// <summary>Plays an animation and waits for its end.</summary>
    protected Wait PlayThrough(string animation) => PlayThrough("", animation);

    /// <summary>Plays an animation whose name has two parts, and waits for its end.</summary>
    protected Wait PlayThrough(string group, string animation)
    {
        var entry = Play(Enemy, group, animation);
        playing = (entry.Name, Clock.Now + entry.Duration);
        return Wait.Until(hasEnded ??= HasEnded);
    }

    /// <summary>Whether the animation has ended. An attack mark that hit stops have delayed gets up to 1 s more.</summary>
    bool HasEnded()
    {
        const double Tolerance = 1e-6, LongestDelay = 1;
        var late = Clock.Now - playing.End + Tolerance;
        if (late < 0) return false;
        if (late >= LongestDelay || Enemy.animControl.CurrentTrack is not { } entry || entry.Name != playing.Name) return true;

        var hasAttackMarkLeft = !float.IsPositiveInfinity(entry.SecondsUntil("attack_tracking", "start"));
        return !hasAttackMarkLeft;
    }

    /// <summary>
    /// Lets the enemy rest for some seconds, in which the hunters can safely attack. Bosses rest for less in their second act.
    /// </summary>
    protected Wait RestFor(float seconds)
    {
        isRest = true;
        Enemy.animControl.Rest("");
        return Wait.Seconds(seconds * Enemy.RestFactor);
    }

    public override void EndAttack(Character character)
    {
        isRest = false;
        base.EndAttack(character);
    }

    /// <summary>Cancels the move. In the middle of a leap the enemy stops and falls, onto a platform if there is one.</summary>
    public override void CanelAttack(Character character)
    {
        if (!isActivating) return;
        base.CanelAttack(character);
        character.ForceStopJumpToTarget();
        character.AddGravity();
        character.rb.DropsThrough = false;
    }

    /// <summary>Plays the sound of an attack and hits the fighters in the hitbox. Returns whether there were any.</summary>
    protected bool Swing(ComboHit? hit)
    {
        PlaySound(Enemy.soundData.attackSFXs);
        return Enemy.CheckAttack(hit);
    }

    /// <summary>Attacks with the next of the move's hits, and shows the effect with the same index.</summary>
    protected void Slash(Effecter[] effects)
    {
        var hit = count++ % Math.Max(1, hitNumber);
        Swing(Hit(hit));
        ShowTrail(effects[hit % effects.Length]);
    }

    /// <summary>
    /// Shows the trail of a weapon around the enemy's middle, but high enough that wide trails of small enemies do not sink into
    /// the ground.
    /// </summary>
    protected void ShowTrail(Effecter slash)
    {
        var look = slash.par;
        var depth = SpriteLibrary.Effect(look.clip).Depth * look.size / look.unitsPerWorldUnit;
        var middle = Enemy.GetMidPos();
        slash.Active(middle with { Y = Math.Max(middle.Y, Enemy.Position.Y + Math.Min(depth, HunterMiddle * look.size)) }, Enemy.GetFacing());
    }

    /// <summary>Growls, slashes twice, rests for some seconds and ends the move.</summary>
    /// <param name="rest">Seconds. Only the value of the first call counts: later ones repeat its routine.</param>
    protected IEnumerable<Wait> SlashTwice(float rest) => slashes ??= DoSlashTwice(rest);

    IEnumerable<Wait> DoSlashTwice(float rest)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        yield return PlayThrough("attack/combo_3_1");
        yield return PlayThrough("attack/combo_3_2");
        Enemy.animControl.SetAnim("attack/combo_3_3", true);
        yield return Wait.Seconds(rest);
        EndAttack(Enemy);
    }

    /// <summary>Turns the enemy toward its target.</summary>
    protected void TurnToTarget()
    {
        if (Controller.Target is { } target) Enemy.FaceCheck(target.GetTransfrom().Position.X);
    }

    /// <summary>Shows an explosion at the enemy and hits a hunter within range of its feet, in units.</summary>
    protected void Blast(EffectEnemyName look, float range, ComboHit? hit)
    {
        var here = Enemy.Object.Position;
        EffectManager.Instance?.GetEnemyEffects(look).Active(here + Vector2.UnitY);
        if (Physics.FirstInCircle(here, range, Enemy.hitLayer)?.Get<Character>() is { } victim)
            Enemy.GetAttackHandler().Attack(victim, isFinalAttack: false, isUpdate: true, hit);
    }

    /// <summary>Plays a random one of the sounds.</summary>
    protected void PlaySound(string[] clips, float volume = 1) => Enemy.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), volume);

    protected void PlaySound(string? clip, float volume = 1) => Enemy.soundHandler?.PlaySFX(clip, volume);

    /// <summary>Creates an effect that belongs to this clone. Giants get a larger one.</summary>
    protected Effecter MakeEffect(string name)
    {
        var effect = Effecter.Make(name, Enemy.Object.Parent);
        if (Enemy.isGiant) effect.par.size *= GiantSize;
        return effect;
    }
}
