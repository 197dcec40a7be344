using Engine.Objects;
using Engine.Templates;
using Game.Fight.Combat.Damage;
using Game.Fight.Enemies.Projectiles;
using Game.Fight.Hunters.Moves;

namespace Game.Fight.Enemies;

/// <summary>
/// The pools of the fighters' projectiles and fires. They grow on demand. Each "Get" method returns a hidden object, which the
/// caller must launch at once, or others may get it too.
/// </summary>
public sealed class PoolingManager : Component
{
    public static PoolingManager? Instance { get; private set; }

    // Templates of Rovo's arrows, by the outfit's index of effects
    [NamesTemplate] public List<string> normalArrowTemp = [], FinalArrowTemp = [], streamArrowTemp = [];

    // Templates of the enemies' projectiles and fires
    [NamesTemplate] public string goblinArrowTemp = "";
    [NamesTemplate] public string mageOrbSkillTemp = "";   // a fireball
    [NamesTemplate] public string heavyStomWaveObj = "";   // the wave of the goblin samurai's stomp
    [NamesTemplate] public string bomberNormalBombTemp = "";
    [NamesTemplate] public string bomberBigBomb = "";   // scatters small ones
    [NamesTemplate] public string kunai = "";
    [NamesTemplate] public string fireBoulder = "";
    [NamesTemplate] public string guardianAxe = "";
    [NamesTemplate] public string meteorRain = "";
    [NamesTemplate] public string enemyFirepit = "";   // burning ground
    [NamesTemplate] public string enemySlashBurn = "";   // the line of fire that a hunter's dash leaves, with the right card
    [NamesTemplate] public string xDeadTemp = "";   // the Crimson Blade's wave
    [NamesTemplate] public string tripleCannonTemp = "";   // the Cannon Ape's shell
    [NamesTemplate] public string goblinLaunchTemp = "";   // his shell with a goblin inside
    [NamesTemplate] public string summoningBombTemp = "";   // the bomb king's bomb with a goblin inside
    [NamesTemplate] public string molotovTemp = "";   // his burning bottle
    [NamesTemplate] public string bouncingBombTemp = "";   // a small bomb, scattered by a big one

    readonly Dictionary<string, Pool> pools = [];

    protected override void OnCreated() => Instance = this;

    public NormalArrow GetNormalArrow(int skinEffect) => Take<NormalArrow>(normalArrowTemp[skinEffect]);
    public NormalArrow GetStreamArrow(int skinEffect) => Take<NormalArrow>(streamArrowTemp[skinEffect]);   // for Rovo's stream of arrows
    public FinalArrow GetFinalArrow(int skinEffect) => Take<FinalArrow>(FinalArrowTemp[skinEffect]);
    public GoblinArrow GetGoblinArrow() => Take<GoblinArrow>(goblinArrowTemp);
    public MageOrbSkill GetMageOrbSkill() => Take<MageOrbSkill>(mageOrbSkillTemp);
    public HeavyStompWave GetHeavyStompWave() => Take<HeavyStompWave>(heavyStomWaveObj);
    public BomberNormalBomb GetBomberNormalBomb() => Take<BomberNormalBomb>(bomberNormalBombTemp);
    public BomberBigBomb GetBomberBigBomb() => Take<BomberBigBomb>(bomberBigBomb);

    public GoblinAssassinKunai GetAssassinKunai() => Take<GoblinAssassinKunai>(kunai);
    public FireBoulder GetFireBoulder() => Take<FireBoulder>(fireBoulder);
    public GuardianMutantAxe GetGuardianAxe() => Take<GuardianMutantAxe>(guardianAxe);
    public MeteorRainArea GetMeteorRainArea() => Take<MeteorRainArea>(meteorRain);
    public EnemyFirePit GetEnemyFirePit() => Take<EnemyFirePit>(enemyFirepit);
    public FireLine GetEnemySlashBurn() => Take<FireLine>(enemySlashBurn);   // left by a hunter's dash, with the right card

    public XDeadWave GetXDeadWave() => Take<XDeadWave>(xDeadTemp);
    public TripleCannon GetTripleCannon() => Take<TripleCannon>(tripleCannonTemp);
    public BomberGoblinLaunch GetBombGoblinLaunch() => Take<BomberGoblinLaunch>(goblinLaunchTemp);
    public BomberSummoningBomb GetBomberSummoningBomb() => Take<BomberSummoningBomb>(summoningBombTemp);
    public BomberMolotov GetBomberMolotov() => Take<BomberMolotov>(molotovTemp);
    public BomberBouncingBomb GetBomberBouncingBomb() => Take<BomberBouncingBomb>(bouncingBombTemp);

    /// <summary>Hides everything, at the end of a stage.</summary>
    public void ClearAll()
    {
        foreach (var pool in pools.Values) pool.HideAll();
    }

    /// <summary>Returns a free, hidden object. The caller must launch it at once, or others may get it too.</summary>
    public T Take<T>(string template) where T : class
    {
        if (!pools.TryGetValue(template, out var pool)) pools[template] = pool = new Pool(template, Object);
        return pool.TakeNow().Get<T>()!;
    }
}
