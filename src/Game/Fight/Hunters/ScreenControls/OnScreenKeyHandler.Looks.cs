using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Shell;
using Game.Shell.Sound;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>Cooldowns, icons, locks and highlights of the controls.</summary>
public sealed partial class OnScreenKeyHandler
{
    const int Skills = 3;   // of each hunter

    /// <summary>Skills with less than this many seconds left after a swap become ready without a flash.</summary>
    const float ShortestFlashed = 0.1f;

    public Image? attackImg;   // on the attack button: the weapon
    public Image? iconCharacterImg;   // on the swap button: the hunter who would come in

    /// <summary>Pictures of the attack button, by kind of weapon, beginning with the katana.</summary>
    public List<Sprite> listAttackSprites = [];

    /// <summary>Pictures of the swap button, by the hunter who would come in.</summary>
    public List<Sprite> listIconSprites = [];

    /// <summary>Three pictures of skills for each kind of weapon, beginning with the katana.</summary>
    public List<Sprite> listIconSkill = [];

    /// <summary>Shown on the swap button while the partner is defeated.</summary>
    public GameObject? deadMarker;

    /// <summary>Controls that a lesson keeps locked, even after a pause.</summary>
    [NotAuthored] public IReadOnlyCollection<ControlAction> lockedByLesson = [];

    /// <summary>Prepares the controls for a fight.</summary>
    public void SetUp()
    {
        ReleaseButton();
        pc ??= PlayerController.Instance;
        foreach (var ring in coolDownTimers) ring?.SetUp();
        if (pc is not { IsReady: true } player) return;

        RestartCoolDown(ControlAction.Dash, player.SecondsToDash);   // the fight may have been paused during the cooldown
        OnSwapUI(player.currentCharacter);
        SetLockControl(player.GetEffectHandler().IsEffectApplied(StyleBuffType.TwinTactic) ? [ControlAction.Switch] : lockedByLesson);
    }

    /// <summary>Locks the given controls and unlocks all others.</summary>
    public void SetLockControl(IReadOnlyCollection<ControlAction> actions)
    {
        for (var i = 0; i < ControlCount; i++)
        {
            var isLocked = actions.Contains((ControlAction)i);
            canDoAction[i] = !isLocked;
            if (controlBtns[i] is { } button) button.Shown = !isLocked;
            if (listImages[i] is { } icon) icon.Object.Hide();
            lockIconObjs[i]?.SetActive(isLocked);
        }
        CheckSkillUnlock();
    }

    /// <summary>Shows which skills the account's level has unlocked. Locked ones can still be pressed, but do nothing.</summary>
    public void CheckSkillUnlock()
    {
        if (pc is not { Moves: { } moves } player) return;
        var level = player.save.userSaveData.level;
        for (var id = 0; id < Skills; id++)
        {
            var control = (int)ControlAction.Skill1 + id;
            var needed = moves.listSkills[id].unlockLevel;
            if (listImages[control] is { } icon) icon.Object.Shown = level >= needed;
            if (level >= needed || lockIconObjs[control] is not { } badge) continue;
            badge.SetActive(true);
            badge.SetLockLevel(needed);
        }
    }

    /// <summary>Highlights a control and returns its button.</summary>
    public GameObject? HighLight(ControlAction action)
    {
        highLightPs[(int)action]?.Play();
        return controlBtns[(int)action];
    }

    /// <summary>Shows icons and cooldowns of the hunter who has come in.</summary>
    public void OnSwapUI(int id)
    {
        if (pc is not { } player) return;
        ShowFallen();
        RestartCoolDown(ControlAction.Switch, player.SecondsToSwap);
        for (var skill = 0; skill < Skills; skill++) RestartCoolDown(ControlAction.Skill1 + skill, SkillSeconds(skill));

        if (iconCharacterImg is not null) iconCharacterImg.Sprite = listIconSprites[1 - id];
        var weapon = (int)player.WeaponOf(id) - 1;
        ShowSkillIcons(weapon);
        if (attackImg is null || weapon >= listAttackSprites.Count) return;
        attackImg.Sprite = listAttackSprites[weapon];
        attackImg.SetNativeSize();
    }

    /// <summary>Called in every frame, since a defeated partner may also be revived without a swap.</summary>
    void ShowFallen()
    {
        if (deadMarker is not null && pc is not null) deadMarker.Shown = pc.storeCurrentHp <= 0;
    }

    /// <summary>Shows the pictures of the skills for a kind of weapon, beginning with 0 for the katana.</summary>
    void ShowSkillIcons(int weapon)
    {
        for (var id = 0; id < Skills; id++)
            if (listImages[(int)ControlAction.Skill1 + id] is { } icon && weapon * Skills + id < listIconSkill.Count)
                icon.Sprite = listIconSkill[weapon * Skills + id];
    }

    /// <summary>Replaces the cooldown shown on a control. With 0 seconds or less, the control is ready.</summary>
    void RestartCoolDown(ControlAction control, float seconds)
    {
        coolDownTimers[(int)control]?.SetUp();
        if (seconds > 0) CountDown(control, seconds, seconds > ShortestFlashed);
    }

    /// <summary>Shows a cooldown on a control.</summary>
    /// <param name="flashes">The control flashes at the end, with a sound.</param>
    void CountDown(ControlAction control, float seconds, bool flashes = true) =>
        coolDownTimers[(int)control]?.CoolDown(seconds, flashes ? readyNotices[(int)control] : null);

    /// <summary>Lets a control flash with a sound, since its cooldown has ended.</summary>
    void OnReady(ControlAction control)
    {
        readyPs[(int)control]?.Play();
        SoundManager.Play("OnScreenKeyHandler.btnReadySFX");
    }

    /// <summary>Seconds until a skill is ready; negative if its cooldown is over.</summary>
    float SkillSeconds(int id) => pc?.Moves is { } moves ? (float)(moves.listSkills[id].timeCoolDown - Clock.Now) : 0;
}
