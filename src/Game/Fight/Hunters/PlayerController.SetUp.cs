using Engine;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Hunters;
using Game.Core.Registry;
using Game.Fight.Hunters.Moves;
using Game.Shell.Sound;

namespace Game.Fight.Hunters;

/// <summary>Prepares both hunters for a fight.</summary>
public sealed partial class PlayerController
{
    protected override void OnCreated() => Instance = this;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Unsubscribe();
        onDie += OnKilled;
        onLanded += CheckReleaseEnemies;
    }

    /// <summary>Also ends the hunters' set-up: they need a new one before they can fight again.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        Unsubscribe();
        isInit = false;
    }

    void Unsubscribe()
    {
        onDie -= OnKilled;
        onLanded -= CheckReleaseEnemies;
    }

    /// <summary>Destroys the moves of both hunters with their effects.</summary>
    protected override void OnDestroyed()
    {
        foreach (var moves in attackHolders) moves?.Destroy();
    }

    /// <summary>
    /// Prepares both hunters for a new fight, with full health. Returns false and logs the error if they cannot fight:
    /// the stage then leads back home.
    /// </summary>
    public bool SetUp()
    {
        try
        {
            Prepare();
            return true;
        }
        catch (Exception error)
        {
            Log.Error(error, "setting up the hunters");
            return isInit = false;
        }
    }

    /// <summary>Resets both hunters for a new fight: full health, and the equipment and skills of the save.</summary>
    void Prepare()
    {
        Instance ??= this;
        if (isUser) save = DataManager.Instance.fullSavePackage;
        var info = SheetDataManager.Instance.gameInfo;

        isHealing = isDead = isRespawning = isAction = isRanger = isCC = isAirborne = isDoubleJump = isDashing = false;
        isVulnerable = canResistanceHit = true;
        timeColdDownDash = info.timeCoolDownDash;
        CancelAllCalls();

        playerCollider.IsOn = getDmgBox.IsOn = true;
        rb.IsKinematic = false;
        preGravity = rb.GravityScale > 0 ? rb.GravityScale : preGravity;
        Object.Layer = Layers.Player;
        Object.Show();
        level = save.userSaveData.level;

        for (var hunter = 0; hunter < cInfos.Length; hunter++)
        {
            cInfos[hunter] = save.cis.listCharacter[hunter].Clone(save);
            animPars.Child(hunter).Shown = hunter == currentCharacter;
        }
        BuildFiguresAndMoves();
        Activate(currentCharacter);
        currentHp = GetMaxHealth();
        currentKnockBackHp = cInfo.knockBackHp;
        var other = cInfos[1 - currentCharacter];
        (storeCurrentHp, storeCurrentKnback) = (other.hp, other.knockBackHp);
        timerChangeCharacter = -100;
        listAirHitEnemies.Clear();
        isInit = true;
        Idle();
    }

    /// <summary>Dresses the figures and creates the moves of both hunters' weapons.</summary>
    void BuildFiguresAndMoves()
    {
        var moveSets = SheetDataManager.Instance.hunterMoves;
        animControl = animPars.Get<AnimControlPlayer>()!;
        Figure.save = save;
        if (!Figure.isTrialSkin) Figure.InitAnim();
        for (var hunter = 0; hunter < attackHolders.Length; hunter++)
        {
            attackHolders[hunter]?.Clear();
            attackHolders[hunter]?.Destroy();
            if (zeduzOnly && hunter == Rovo) continue;

            var skin = moveSets.effectInSkins.FindEffectInSkin(Figure.SkinOf(hunter));
            skin.Init(this);
            var moves = moveSets.Of(WeaponOf(hunter)).InitForPlayer(this, hunter, skin);
            moves.SetEffectSkin(hunter, save);
            attackHolders[hunter] = moves;
        }
    }

    /// <summary>Replaces the stats of both hunters, for example by those that the cards of a run have changed.</summary>
    public void SetProfiles(CharacterInfo zeduz, CharacterInfo rovo)
    {
        (cInfos[Zeduz], cInfos[Rovo]) = (zeduz, rovo);
        cInfo = cInfos[currentCharacter];
    }

    /// <summary>The kind of the hunter's weapon; without one, its usual kind.</summary>
    public WeaponName WeaponOf(int hunter) =>
        cInfos[hunter].GetEquipment(0, save.playerInventory)?.weapName is { } held and not WeaponName.none ? held
        : hunter == Zeduz ? WeaponName.katana : WeaponName.bow;

    // Prefixes of animation names, by kind of weapon: "katana/"
    static readonly string[] weaponFolders = Array.ConvertAll(Enum.GetNames<WeaponName>(), static name => name + "/");

    /// <summary>Makes a hunter the active one, with its stats, moves, weapon and voice. Doesn't show its figure.</summary>
    void Activate(int hunter)
    {
        currentCharacter = hunter;
        cInfo = cInfos[hunter];
        soundData = CharacterSoundDataSO.Of(soundDatas[hunter]);
        attackHolder = attackHolders[hunter];
        isRanger = WeaponOf(hunter) == WeaponName.bow;
        currentWeapName = weaponFolders[(int)WeaponOf(hunter)];
        Figure.SetUp(hunter);
        Figure.AddEvent(OnAnimationEvent);
    }
}
