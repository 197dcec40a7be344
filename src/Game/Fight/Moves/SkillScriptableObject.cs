using Engine.Objects;
using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Shell.Sound;

namespace Game.Fight.Moves;

/// <summary>One level of a skill.</summary>
public sealed record SkillInfo(int level, int dmg, int numberOfHit, float coolDown, List<ComboHit> listHits);

/// <summary>
/// One of a hunter's three skills. The template is filled by the tables; each hunter casts a clone that knows its
/// learnt level. A cast can be broken off; then only a part of the cooldown is charged.
/// </summary>
public abstract class SkillScriptableObject : DataAsset
{
    /// <summary>Its tab in dataPlayerConfig.</summary>
    public string tab = "";

    /// <summary>The skill's button: 0, 1 or 2 for the ultimate.</summary>
    int id;

    /// <summary>The account level from which the skill is usable.</summary>
    public int unlockLevel { get; private set; } = 1;

    /// <summary>Times the damage of its table: one heavy blow is worth a row of light ones.</summary>
    public float weight = 1;

    /// <summary>Entry i is level i + 1.</summary>
    public List<SkillInfo> listSkillInfos { get; private set; } = [];

    // Of the clone

    /// <summary>0 = not learnt.</summary>
    [NotAuthored] public int level;
    public float coolDown { get; private set; }
    List<ComboHit> listHits = [];

    /// <summary>Game time at which it is ready again.</summary>
    [NotAuthored] public double timeCoolDown;
    public bool isActivating { get; private set; }

    /// <summary>Its last strike has landed, or its last arrow flies.</summary>
    public bool HasStruck => strikes >= Strikes;

    /// <summary>How often it strikes.</summary>
    protected virtual int Strikes => 1;

    int strikes;

    protected PlayerController Hunter { get; private set; } = null!;
    protected AttackPlayerScriptable Set { get; private set; } = null!;
    protected int EffectSkin { get; private set; }

    Routine cc;
    Action? onDone;

    // Each clone makes these once: a course begins anew whenever it is played.
    IEnumerable<Wait>? course;
    Action<AnimationEntry, AnimationEvent>? hear;

    // Tables

    public virtual void Read(GSheetData tab, int skillId, SkillUpgradeInfos upgrades)
    {
        id = skillId;
        unlockLevel = upgrades.list[0].levelRequirement;
        listSkillInfos = [.. tab.Rows.Select(Level)];
        foreach (var hit in listSkillInfos.SelectMany(static info => info.listHits)) hit.damage = (int)(hit.damage * weight);
        Cells.Fill(this, tab);
    }

    SkillInfo Level(RowData row) =>
        new(row.Number, (int)(row.ParseInt(row["damage %"].Split(' ')[0], "damage %") * weight), row.Int("hits"), row.Int("cooldown s"), HitCells.Read(row));

    // Casting

    /// <summary>The hunter's own skill at the level that it has learnt.</summary>
    public SkillScriptableObject InitWithEffectSkin(PlayerController hunter, AttackPlayerScriptable set, int learnt, int effectSkin)
    {
        var clone = Copy<SkillScriptableObject>();
        (clone.Hunter, clone.Set, clone.EffectSkin) = (hunter, set, effectSkin);
        clone.level = Math.Clamp(learnt, 0, listSkillInfos.Count);
        if (clone.level > 0)
        {
            var info = listSkillInfos[clone.level - 1];
            (clone.coolDown, clone.listHits) = (info.coolDown, [.. info.listHits]);
        }
        clone.OnInit();
        return clone;
    }

    /// <summary>Prepares the clone's effects.</summary>
    protected virtual void OnInit() { }

    public virtual void Destroy() { }

    /// <summary>Hit number i; beyond the last one the last counts.</summary>
    protected ComboHit? Hit(int i) => listHits.Count == 0 ? null : listHits[Math.Min(i, listHits.Count - 1)];

    public virtual bool CanUseSkill(Character character) =>
        level > 0 && Hunter.save.userSaveData.level >= unlockLevel && !character.isAirborne;

    public virtual bool UseSkill(PlayerController player, Action? onDone)
    {
        if (!CanUseSkill(player)) return false;

        this.onDone = onDone;
        isActivating = true;
        Set.BeginSkill();
        strikes = 0;
        cc = player.StartRoutine(course ??= DoSkill(player));
        return true;
    }

    /// <summary>The skill's course. The plain skill does nothing and is over in the next frame.</summary>
    protected virtual IEnumerable<Wait> DoSkill(PlayerController player)
    {
        yield return Wait.Frame;
        EndSkill();
    }

    /// <summary>The strike, and the moment from which a hunter who wants to run may leave.</summary>
    protected virtual void AnimationState_SkillEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name == "cancel_tracking") { if (Hunter.isPressing && HasStruck) CancelSkill(Hunter); }
        else if (mark is { Name: "attack_tracking", Text: "start" }) OnAttackTracking(mark);
    }

    protected virtual void OnAttackTracking(AnimationEvent mark) { }

    /// <summary>Plays an animation whose marks this skill hears for as long as it runs.</summary>
    protected AnimationEntry Play(string animation, bool loop = false)
    {
        var entry = Hunter.animControl.SetAnim(Hunter.currentWeapName, animation, loop);
        entry.Event += hear ??= Hear;
        return entry;
    }

    void Hear(AnimationEntry entry, AnimationEvent mark)
    {
        if (!isActivating) return;
        if (mark is { Name: "attack_tracking", Text: "start" }) strikes++;
        AnimationState_SkillEvent(entry, mark);
    }

    protected void Say(string[] clips) => Hunter.soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), 1);

    public virtual void EndSkill()
    {
        if (!isActivating) return;
        isActivating = false;
        Set.EndSkill(Hunter);
        var done = onDone;
        onDone = null;
        done?.Invoke();
    }

    /// <summary>Ends a running cast, early or when the animation allows it.</summary>
    public virtual void CancelSkill(Character character)
    {
        if (!isActivating) return;
        cc.Stop();
        character.AddGravity();
        EndSkill();
    }

    /// <summary>Called with false when the cast begins and with true when its strike lands.</summary>
    protected void SetCoolDown(bool success)
    {
        const int Most = 75;   // whatever cards come together, a skill has to rest
        var bonus = Hunter.statBonusHandler;
        var faster = bonus.coolDownTimeDecreaseBonus
            + (Hunter.currentCharacter == PlayerController.Zeduz ? bonus.coolDownTimeDecreaseBonusZeduz : bonus.coolDownTimeDecreaseBonusRovo);
        var full = success ? coolDown : coolDown * SheetDataManager.Instance.gameInfo.coolDownWhenCancelSkill / 100;
        timeCoolDown = Clock.Now + full * (100 - Math.Min(Most, faster)) / 100;
        if (success) Hunter.RaiseSkillFinished(id);
    }

    // Texts of the upgrade screen

    /// <summary>The numbers of a level that its texts name, between the level and the cooldown.</summary>
    protected virtual float[] Figures(SkillInfo info) => [info.dmg];

    public string DesSkill(string s, int lv) =>
        string.Format(LocalizationHandler.Numbers, s, [lv, .. Figures(listSkillInfos[lv - 1]).Cast<object>(), listSkillInfos[lv - 1].coolDown]);

    /// <summary>What the next level adds, a line for each number; empty at the last one.</summary>
    public List<string> DesUpgradeSkill(string key, int lv)
    {
        if (lv >= listSkillInfos.Count) return [];
        var rises = Figures(listSkillInfos[lv]).Zip(Figures(listSkillInfos[lv - 1]), static (next, now) => next - now);
        return [.. rises.Select((rise, i) => string.Format(LocalizationHandler.Numbers, LocalizationHandler.GetText(key + i), rise))];
    }
}
