using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// The moves of a hunter with one kind of weapon: ground combo, one air combo per jump and three skills. Also shows the
/// weapon's glow.
/// </summary>
public sealed class AttackPlayerScriptable : AttackHolderScriptableObject
{
    /// <summary>Seconds for which a combo can continue after the hunter has run out of an attack.</summary>
    const float ComboSeconds = 0.4f;

    /// <summary>Its tab in dataGameInfo; empty for weapons that no hunter uses.</summary>
    public string tab = "";

    /// <summary>The moves of the air combo, in order. Those of the ground combo are in <c>listAttacks</c>.</summary>
    public List<AttackScriptableObject> listJumpAttacks = [];
    public List<SkillScriptableObject> listSkills = [];

    /// <summary>Other forms of the skills with the same index.</summary>
    public List<SkillScriptableObject> otherForms = [];
    public bool castsOtherForms;   // the hunter casts those instead of the usual skills

    /// <summary>Weapon glows, sorted by the enhance level that they need.</summary>
    public List<WeaponEffectSO> weapEffects = [];

    public bool isSkilling { get; private set; }   // a skill is running
    public EffectInSkin? effectInSkin { get; private set; }   // of the hunter's outfit; null before InitForPlayer
    WeaponEffectSO? selectedEffect;   // the weapon's glow, if it has one
    PlayerAttackScriptable? lastAttack;   // the attack that began last
    double comboEnd;   // game time until which an interrupted combo can continue

    /// <summary>Game time at which the last attack began.</summary>
    public double AttackBegan { get; private set; }

    /// <summary>The last hit of the running skill, or else of the last attack, has landed.</summary>
    public bool HasDoneAllHits => isSkilling
        ? listSkills.TrueForAll(static skill => !skill.isActivating || skill.HasDoneAllHits)
        : lastAttack is null || lastAttack.HasDoneAllHits;

    /// <summary>Fills the moves from the rows of the weapon's tab, and each skill from its own tab.</summary>
    public void Read(Spreadsheets sheets, WeaponName weapon, List<SkillUpgradeInfos> upgrades)
    {
        if (tab == "") return;

        foreach (var forms in new[] { listSkills, otherForms })
            foreach (var (skill, form) in forms.Index()) form.Read(sheets.Tab("dataPlayerConfig/" + form.tab), skill, upgrades[skill]);

        foreach (var (move, row) in listAttacks.Concat(listJumpAttacks).Cast<PlayerAttackScriptable>().Zip(sheets.Rows("dataGameInfo/" + tab))) move.Read(row);

        foreach (var hit in listAttacks.Concat(listJumpAttacks).SelectMany(static move => move.listHits)) hit.weapon = weapon;
        foreach (var level in listSkills.Concat(otherForms).SelectMany(static skill => skill.listSkillInfos))
            foreach (var hit in level.listHits) hit.weapon = weapon;
    }

    // Setting up

    /// <summary>Copies the moves for one hunter, with the effects of its outfit and the skill levels it has learnt.</summary>
    /// <param name="player">Both hunters together.</param>
    /// <param name="hunter">Index of the hunter with the weapon: Zeduz or Rovo.</param>
    public AttackPlayerScriptable InitForPlayer(PlayerController player, int hunter, EffectInSkin skin)
    {
        var set = new AttackPlayerScriptable { effectInSkin = skin, weapEffects = [.. weapEffects] };
        List<AttackScriptableObject> Own(List<AttackScriptableObject> moves) =>
            [.. moves.Cast<PlayerAttackScriptable>().Select(move => move.InitWithEffectSkin(player, set, skin.value))];
        set.listAttacks = Own(listAttacks);
        set.listJumpAttacks = Own(listJumpAttacks);
        var skills = listSkills.Select((skill, i) => castsOtherForms && i < otherForms.Count ? otherForms[i] : skill);
        set.listSkills = [.. skills.Select((skill, i) => skill.InitWithEffectSkin(player, set, player.cInfos[hunter].pointInSkills[i], skin.value))];
        return set;
    }

    /// <summary>Also destroys the skills and the weapon's glow.</summary>
    public override void Destroy()
    {
        base.Destroy();
        foreach (var move in listJumpAttacks) move.Destroy();
        foreach (var skill in listSkills) skill.Destroy();
        listJumpAttacks.Clear();
        listSkills.Clear();
        selectedEffect?.Destroy();
    }

    // The weapon's glow

    /// <summary>The brightest glow that an enhance level allows; null for none.</summary>
    public WeaponEffectSO? GlowAt(int level) => weapEffects.TakeWhile(glow => glow.levelEnhanceRequire <= level).LastOrDefault();

    /// <summary>Creates the glow of the hunter's weapon, if it has one. It is dim at first.</summary>
    public void SetEffectSkin(int hunter, FullSavePackage save)
    {
        var level = PlayerController.Instance!.cInfos[hunter].GetEquipment(0, save.playerInventory)?.level ?? 0;
        selectedEffect = GlowAt(level)?.Copy<WeaponEffectSO>();
        selectedEffect?.Init(PlayerController.Instance);
    }

    public void ShowOnAction() => selectedEffect?.Action();   // makes the glow bright, for a weapon in use
    public void ShowFull() => selectedEffect?.OnIdle();   // makes the glow dim, for a weapon at rest
    public void HideGlow() => selectedEffect?.Hide();   // makes the glow invisible, for an empty hand
    public void Clear() => selectedEffect?.Deactive();   // removes the glow, but not the moves

    // Attacking

    /// <summary>
    /// Plays the next move of the ground or air combo, and cancels a running skill or dash. Returns false if it is too
    /// early or the air combo is used up.
    /// </summary>
    public override bool Attack(Character character)
    {
        var player = (PlayerController)character;
        if (IsTooEarly) return false;

        if (isSkilling) CancelAllSkill(player);
        if (player.isDashing) player.CancelDashing();
        cc.Stop();
        return player.isAirborne ? AttackInAir(player) : AttackOnGround(player);
    }

    /// <summary>
    /// Whether an interrupted attack still blocks the next one. A new combo, also in the air, waits for the first move of the ground
    /// combo; a paused combo waits for its last attack. The next move of a running combo never waits.
    /// </summary>
    bool IsTooEarly
    {
        get
        {
            if (count == 0) return ((PlayerAttackScriptable)listAttacks[0]).CheckFastAttack();
            return !isActivating && lastAttack is { } attack && attack.CheckFastAttack();
        }
    }

    /// <summary>Plays the next move of the air combo. Returns false once that combo is used up for this jump.</summary>
    bool AttackInAir(PlayerController player)
    {
        if (usedAirAttack || count >= listJumpAttacks.Count) return false;

        isActivating = true;
        var move = listJumpAttacks[count];
        if (count + 1 < listJumpAttacks.Count) count++;
        else (usedAirAttack, count) = (true, 0);
        BeginMove(move, player);
        return true;
    }

    /// <summary>Stops the hunter and plays the next move of the ground combo. Always returns true.</summary>
    bool AttackOnGround(PlayerController player)
    {
        var wasRunning = player.isRunning;
        player.StopImediatelyWithOutAnim(1);
        if (wasRunning) player.Idle();
        if (!isActivating && Clock.Now > comboEnd) count = 0;
        isActivating = true;
        var move = listAttacks[count % listAttacks.Count];
        count = (count + 1) % listAttacks.Count;
        BeginMove(move, player);
        return true;
    }

    /// <summary>Starts a move and remembers it as the last attack.</summary>
    void BeginMove(AttackScriptableObject move, PlayerController player)
    {
        (lastAttack, AttackBegan) = ((PlayerAttackScriptable)move, Clock.Now);
        move.Attack(player);
    }

    /// <summary>Cancels the running move, and on the ground its step. In the air, the combo keeps its position.</summary>
    public override void CancelAttack(Character character)
    {
        if (!isActivating) return;
        if (isAttacking && !character.isAirborne) character.rb.Velocity = character.rb.Velocity with { X = 0 };
        cc.Stop();
        foreach (var move in listJumpAttacks) move.CanelAttack(character);
        foreach (var move in listAttacks) move.CanelAttack(character);
        character.AddGravity();
        if (!character.isAirborne) count = 0;
        isAttacking = isActivating = false;
    }

    /// <summary>Ends an attack because the hunter runs. The combo continues if the next attack follows soon.</summary>
    public void PauseCombo(PlayerController player)
    {
        var next = count;
        player.CancelAttack();
        (count, comboEnd) = (next, Clock.Now + ComboSeconds);
    }

    /// <summary>Also gives the hunter back its normal gravity.</summary>
    public override void EndJumpAttack(Character character)
    {
        base.EndJumpAttack(character);
        character.AddGravity();
    }

    // Skills

    public bool IsInUltimate => listSkills.Exists(static skill => skill is UltimateSkill { isActivating: true });

    /// <summary>Whether the hunter is free to cast a skill. Ignores cooldowns and skill levels.</summary>
    public bool CanUseSkill(Character character) => CanAttack(character) && !isSkilling;

    /// <summary>
    /// Casts skill 0, 1 or 2, which cancels a running attack, skill or dash. Returns false if the skill is locked or not ready.
    /// </summary>
    /// <param name="onDone">Called when the skill ends or is cancelled.</param>
    public bool Skill(PlayerController player, int id, Action? onDone)
    {
        var skill = listSkills[id];
        if (Clock.Now < skill.timeCoolDown || !skill.CanUseSkill(player)) return false;

        if (isSkilling) CancelAllSkill(player);
        else CancelAttack(player);   // also restores the gravity after a shot in the air
        if (player.isDashing) player.CancelDashing();
        if (!skill.UseSkill(player, onDone)) return false;

        player.StopImediatelyWithOutAnim(1);   // a run or dash would carry the hunter past its target
        player.RaiseSkill(id);
        return true;
    }

    /// <summary>Cancels the running skill, if there is one. Its cooldown goes on.</summary>
    public void CancelAllSkill(Character character)
    {
        cc.Stop();
        foreach (var skill in listSkills) skill.CancelSkill(character);
        isSkilling = isActivating = false;
    }

    /// <summary>Called by a skill when it begins: from then on the hunter counts as busy.</summary>
    public void BeginSkill() => isActivating = isSkilling = true;

    /// <summary>Called by a skill when it ends: the hunter is free again, and stands or falls.</summary>
    public void EndSkill(Character character)
    {
        isActivating = isSkilling = false;
        ChangeState(character);
    }
}
