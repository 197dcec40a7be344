using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Hunters.Moves;

/// <summary>One level of a skill.</summary>
/// <param name="dmg">Damage of the first hit, in percent of the hunter's attack.</param>
/// <param name="coolDown">Seconds.</param>
public sealed record SkillInfo(int level, int dmg, int numberOfHit, float coolDown, List<ComboHit> listHits);

/// <summary>
/// One of a hunter's three skills. Tables fill a template, and each hunter casts its own copy with the level it has
/// learnt. A skill cancelled before its hit costs only a part of the cooldown.
/// </summary>
public abstract class SkillScriptableObject : DataAsset
{
    /// <summary>Its tab in dataPlayerConfig.</summary>
    public string tab = "";

    /// <summary>Index of the skill's button: 0, 1 or 2 for the ultimate.</summary>
    int id;

    /// <summary>The account level that the skill needs.</summary>
    public int unlockLevel { get; private set; } = 1;

    /// <summary>Factor on the damage in the tables, for skills with one heavy hit instead of several light ones.</summary>
    public float damageFactor = 1;

    /// <summary>The entry for level n has index n - 1.</summary>
    public List<SkillInfo> listSkillInfos { get; private set; } = [];

    // Of each copy

    /// <summary>The level that the hunter has learnt; 1 if none, since the account level may unlock the skill during a run.</summary>
    [NotAuthored] public int level;
    /// <summary>Seconds of the full cooldown, without bonuses.</summary>
    public float coolDown { get; private set; }
    List<ComboHit> listHits = [];   // of the learnt level

    /// <summary>Game time at which the cooldown ends.</summary>
    [NotAuthored] public double timeCoolDown;
    public bool isActivating { get; private set; }   // the skill is running

    /// <summary>The last hit has landed, or the last arrow flies.</summary>
    public bool HasDoneAllHits => hitsDone >= HitCount;

    /// <summary>How often the animation hits or shoots. Each time may reach several enemies.</summary>
    protected virtual int HitCount => 1;

    int hitsDone;   // since the skill began

    protected PlayerController Hunter { get; private set; } = null!;

    /// <summary>The hunter's set of moves, to which this copy belongs.</summary>
    protected AttackPlayerScriptable Set { get; private set; } = null!;
    protected int EffectSkin { get; private set; }   // the outfit's index of effects

    Routine cc;   // of the running skill
    Action? onDone;   // called when the skill ends or is cancelled

    // Reused to avoid garbage. Enumerating the routine again restarts it.
    IEnumerable<Wait>? routine;
    Action<AnimationEntry, AnimationEvent>? eventHandler;   // HandleEvent as a delegate

    // Tables

    /// <summary>Fills the skill from its own tab, which has a row for each level.</summary>
    public virtual void Read(GSheetData tab, int skillId, SkillUpgradeInfos upgrades)
    {
        id = skillId;
        unlockLevel = upgrades.list[0].levelRequirement;
        listSkillInfos = [.. tab.Rows.Select(ReadLevel)];
        foreach (var hit in listSkillInfos.SelectMany(static info => info.listHits)) hit.damage = (int)(hit.damage * damageFactor);
        CellFields.Fill(this, tab);
    }

    /// <summary>Reads one level of the skill from its row.</summary>
    SkillInfo ReadLevel(RowData row) =>
        new(row.Number, (int)(row.ParseInt(row["damage %"].Split(' ')[0], "damage %") * damageFactor), row.Int("hits"), row.Int("cooldown s"),
            HitCells.Read(row));

    // Casting

    /// <summary>Copies the skill for a hunter, at the level it has learnt.</summary>
    public SkillScriptableObject InitWithEffectSkin(PlayerController hunter, AttackPlayerScriptable set, int learnt, int effectSkin)
    {
        var clone = Copy<SkillScriptableObject>();
        (clone.Hunter, clone.Set, clone.EffectSkin) = (hunter, set, effectSkin);
        clone.level = Math.Clamp(learnt, 1, listSkillInfos.Count);
        var info = listSkillInfos[clone.level - 1];
        (clone.coolDown, clone.listHits) = (info.coolDown, [.. info.listHits]);
        clone.OnInit();
        return clone;
    }

    /// <summary>Creates the copy's effects.</summary>
    protected virtual void OnInit() { }

    /// <summary>Destroys the effects of this copy.</summary>
    public virtual void Destroy() { }

    /// <summary>The hit with that index; after the last one, the last repeats.</summary>
    protected ComboHit? Hit(int i) => listHits.Count == 0 ? null : listHits[Math.Min(i, listHits.Count - 1)];

    /// <summary>Whether the skill is unlocked, and the hunter on the ground. Ignores the cooldown.</summary>
    public virtual bool CanUseSkill(Character character) => Hunter.save.userSaveData.level >= unlockLevel && !character.isAirborne;

    /// <summary>
    /// Starts the skill, even during its cooldown; returns false if it cannot be used. Calls back when it ends or is
    /// cancelled.
    /// </summary>
    public virtual bool UseSkill(PlayerController player, Action? onDone)
    {
        if (!CanUseSkill(player)) return false;

        this.onDone = onDone;
        isActivating = true;
        Set.BeginSkill();
        hitsDone = 0;
        cc = player.StartRoutine(routine ??= DoSkill(player));
        return true;
    }

    /// <summary>The skill's routine. Plays animations, whose events trigger the hits. The default only ends the skill.</summary>
    protected virtual IEnumerable<Wait> DoSkill(PlayerController player)
    {
        yield return Wait.Frame;
        EndSkill();
    }

    /// <summary>Handles an event of the skill's animation: the hit, or the moment from which running ends the skill.</summary>
    protected virtual void AnimationState_SkillEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark is { Name: "attack_tracking", Text: "start" }) OnAttackTracking(mark);
        else if (mark.Name == "cancel_tracking" && Hunter.isPressing && HasDoneAllHits) CancelSkill(Hunter);
    }

    /// <summary>Called by the animation for each hit or shot, which overrides carry out here.</summary>
    protected virtual void OnAttackTracking(AnimationEvent mark) { }

    /// <summary>Plays an animation and handles its events while the skill runs.</summary>
    protected AnimationEntry Play(string animation, bool loop = false)
    {
        var entry = Hunter.animControl.SetAnim(Hunter.currentWeapName, animation, loop);
        entry.Event += eventHandler ??= HandleEvent;
        return entry;
    }

    /// <summary>Counts the hits and handles the animation's events, unless the skill has ended.</summary>
    void HandleEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (!isActivating) return;
        if (mark is { Name: "attack_tracking", Text: "start" }) hitsDone++;
        AnimationState_SkillEvent(entry, mark);
    }

    protected void PlayRandomSound(string[] clips) => Hunter.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), 1);

    /// <summary>Ends the skill: the hunter can act again, and the caller of <see cref="UseSkill"/> is called back.</summary>
    public virtual void EndSkill()
    {
        if (!isActivating) return;
        isActivating = false;
        Set.EndSkill(Hunter);
        var done = onDone;
        onDone = null;
        done?.Invoke();
    }

    /// <summary>Ends the skill if it is running.</summary>
    public virtual void CancelSkill(Character character)
    {
        if (!isActivating) return;
        cc.Stop();
        character.AddGravity();
        EndSkill();
    }

    /// <summary>
    /// Starts the cooldown: a part of it when the cast begins, all of it when the skill hits. Also reports each hit.
    /// </summary>
    /// <param name="success">The skill has hit.</param>
    protected void SetCoolDown(bool success)
    {
        const int MaxReduction = 75;   // the most that bonuses can shorten a cooldown, in percent
        var bonus = Hunter.statBonusHandler;
        var reduction = bonus.coolDownTimeDecreaseBonus
            + (Hunter.currentCharacter == PlayerController.Zeduz ? bonus.coolDownTimeDecreaseBonusZeduz : bonus.coolDownTimeDecreaseBonusRovo);
        var full = success ? coolDown : coolDown * SheetDataManager.Instance.gameInfo.coolDownWhenCancelSkill / 100;
        timeCoolDown = Clock.Now + full * (100 - Math.Min(MaxReduction, reduction)) / 100;
        if (success) Hunter.RaiseSkillFinished(id);
    }

    // Texts of the upgrade screen

    /// <summary>The numbers of a level that the skill's texts state, besides the level and the cooldown.</summary>
    protected virtual float[] TextNumbers(SkillInfo info) => [info.dmg];

    /// <summary>Fills a skill's text with the numbers of a level.</summary>
    public string DesSkill(string text, int lv)
    {
        var info = listSkillInfos[lv - 1];
        return string.Format(LocalizationHandler.Numbers, text, [lv, .. TextNumbers(info).Select(GameUtility.Number), info.coolDown]);
    }

    /// <summary>What the next level adds, with one line for each number. Empty at the last level.</summary>
    public List<string> DesUpgradeSkill(string key, int lv)
    {
        if (lv >= listSkillInfos.Count) return [];
        var rises = TextNumbers(listSkillInfos[lv]).Zip(TextNumbers(listSkillInfos[lv - 1]), static (next, now) => next - now);
        return [.. rises.Select((rise, i) => string.Format(LocalizationHandler.Numbers, LocalizationHandler.GetText(key + i), rise))];
    }
}
