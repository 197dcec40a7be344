using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Moves;
using Game.Shell.Sound;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>
/// What the moves of goblins, mutants and bosses have in common: strikes, voices and effects of their own. How they cover
/// ground lies in EnemyMove.Ways.cs.
/// </summary>
public abstract partial class EnemyMove : AttackScriptableObject
{
    const float GiantSize = 1.6f, HunterMiddle = 1.4f;

    /// <summary>What its tab, its sounds and the enemies that make it call it. A class that is one move alone gives it its own name.</summary>
    public string name;

    /// <summary>Chance in percent that the move is kept when the distance has chosen it.</summary>
    public int rateAttack { get; private set; } = 100;
    int rateTrueAttackGiant = 100;

    /// <summary>Reach in units of those who are giants.</summary>
    float rangeGiant = 1;

    /// <summary>
    /// It takes the place of another move from up to there, however short its reach: charges, leaps and shots from
    /// anywhere, strokes on the spot only where they do not strike the air.
    /// </summary>
    public float farthestSurprise { get; private set; } = float.PositiveInfinity;

    /// <summary>Strikes of this run.</summary>
    protected int count;

    // Kept for the next time
    IEnumerable<Wait>? slashes;
    Func<bool>? isThrough;

    (string Name, double End) played;

    /// <summary>Who plays this clone.</summary>
    protected EnemyController Enemy { get; private set; } = null!;

    protected EnemyMove() => name = GetType().Name;

    /// <summary>Reads the tab's columns that all moves share. A row for giants is there if they make the move too.</summary>
    public override void Read(GSheetData tab)
    {
        (attackName, hitNumber, range, rateAttack) = (tab[1]["name"], tab[1].Int("hits"), tab[1].Dec("reach"), tab[1].Int("keep chance %"));
        (rangeGiant, rateTrueAttackGiant) = tab.Count > 2 && tab[2]["size"] == "giant"
            ? (tab[2].Dec("reach", whenBlank: rangeGiant), tab[2].Int("keep chance %"))
            : (range, rateAttack);
        if (tab.Has("surprises up to")) farthestSurprise = tab[1].Dec("surprises up to");
        listHits = [.. tab.Rows.Take(hitNumber).Select(EnemyHitCells.Read)];
        Cells.Fill(this, tab);
    }

    public float ReachFor(bool isGiant) => isGiant ? rangeGiant : range;
    public int KeepChanceFor(bool isGiant) => isGiant ? rateTrueAttackGiant : rateAttack;

    public override AttackScriptableObject InitNew(Character character, AttackHolderScriptableObject owner)
    {
        var clone = (EnemyMove)base.InitNew(character, owner);
        clone.Enemy = (EnemyController)character;
        (clone.range, clone.rateAttack) = (ReachFor(character.isGiant), KeepChanceFor(character.isGiant));
        clone.OnInit();
        return clone;
    }

    /// <summary>Prepares the clone's effects.</summary>
    protected virtual void OnInit() { }

    public override void Attack(Character character)
    {
        count = 0;
        base.Attack(character);
    }

    /// <summary>Plays an animation to its end.</summary>
    protected Wait PlayThrough(string animation) => PlayThrough("", animation);

    protected Wait PlayThrough(string group, string animation)
    {
        var entry = Play(Enemy, group, animation);
        played = (entry.Name, Clock.Now + entry.Duration);
        return Wait.Until(isThrough ??= IsThrough);
    }

    /// <summary>Blows hold its figure up: a strike that is late for that still comes.</summary>
    bool IsThrough()
    {
        const double Moment = 1e-6, Latest = 1;
        var late = Clock.Now - played.End + Moment;
        return late >= Latest || late >= 0 && (Enemy.animControl.CurrentTrack is not { } entry || entry.Name != played.Name
            || float.IsPositiveInfinity(entry.SecondsUntil("attack_tracking", "start")));
    }

    /// <summary>Catches its breath: the moment to strike back.</summary>
    protected Wait Breathe(float seconds)
    {
        isRest = true;
        Enemy.animControl.Rest("");
        return Wait.Seconds(seconds * Enemy.Breath);
    }

    public override void EndAttack(Character character)
    {
        isRest = false;
        base.EndAttack(character);
    }

    /// <summary>Who is interrupted in a leap stops where it is, and falls.</summary>
    public override void CanelAttack(Character character)
    {
        if (!isActivating) return;
        base.CanelAttack(character);
        character.ForceStopJumpToTarget();
        character.AddGravity();
    }

    /// <summary>A melee strike: swing, hit test.</summary>
    protected bool Strike(ComboHit? hit)
    {
        Say(Enemy.soundData.attackSFXs);
        return Enemy.CheckAttack(hit);
    }

    /// <summary>A strike with the next of the move's hits, and the effect that belongs to it.</summary>
    protected void Slash(Effecter[] effects)
    {
        var hit = count++ % Math.Max(1, hitNumber);
        Strike(Hit(hit));
        Trail(effects[hit % effects.Length]);
    }

    /// <summary>
    /// What a blade leaves in the air. It is drawn around a hunter's middle: a wide sweep of somebody small rises as
    /// high, or it would sink into the ground.
    /// </summary>
    protected void Trail(Effecter slash)
    {
        var look = slash.par;
        var depth = SpriteLibrary.Effect(look.clip).Depth * look.size / look.unitsPerWorldUnit;
        var middle = Enemy.GetMidPos();
        slash.Active(middle with { Y = Math.Max(middle.Y, Enemy.Position.Y + Math.Min(depth, HunterMiddle * look.size)) }, Enemy.GetFacing());
    }

    /// <summary>Growls and slashes in three stages; the last leaves it dizzy.</summary>
    protected IEnumerable<Wait> SlashInStages(float rest) => slashes ??= DoSlashInStages(rest);

    IEnumerable<Wait> DoSlashInStages(float rest)
    {
        Say(Enemy.soundData.growlSFXs);
        yield return PlayThrough("attack/combo_3_1");
        yield return PlayThrough("attack/combo_3_2");
        Enemy.animControl.SetAnim("attack/combo_3_3", true);
        yield return Wait.Seconds(rest);
        EndAttack(Enemy);
    }

    /// <summary>Turns to wherever its target has gone.</summary>
    protected void TurnToTarget()
    {
        if (Controller.Target is { } target) Enemy.FaceCheck(target.GetTransfrom().Position.X);
    }

    /// <summary>A blast around its own feet. A hunter in it takes the hit.</summary>
    protected void Blast(EffectEnemyName look, float range, ComboHit? hit)
    {
        var here = Enemy.Object.Position;
        EffectManager.Instance?.GetEnemyEffects(look).Active(here + Vector2.UnitY);
        if (Physics.FirstInCircle(here, range, Enemy.hitLayer)?.Get<Character>() is { } victim)
            Enemy.GetAttackHandler().Attack(victim, isFinalAttack: false, isUpdate: true, hit);
    }

    protected void Say(string[] clips, float volume = 1) => Enemy.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), volume);
    protected void Say(string? clip, float volume = 1) => Enemy.soundHandler?.PlaySFX(clip, volume);

    /// <summary>An effect of the clone's own, larger for giants.</summary>
    protected Effecter Effect(string name)
    {
        var effect = Effecter.Make(name, Enemy.Object.Parent);
        if (Enemy.isGiant) effect.par.size *= GiantSize;
        return effect;
    }
}
