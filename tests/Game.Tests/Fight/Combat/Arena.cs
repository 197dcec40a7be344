using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.Sandbox;
using Game.Fight.Combat.ScreenControls;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bars;

namespace Game.Tests.Fight.Combat;

/// <summary>
/// The developers' stage without a window: the real content, played by real keys and fingers as fast as the machine
/// allows. A goblin soldier stands 8 units to the right of the hunters.
/// </summary>
sealed class Arena : IDisposable
{
    readonly World world = new();
    readonly string saves = Directory.CreateTempSubdirectory("arena").FullName;

    /// <summary>The folders stay until the end: the last save of an arena may still be on its way to the disk.</summary>
    static readonly List<string> old = [];
    readonly List<string> errors = [];

    public PlayerController Player => PlayerController.Instance!;
    public OnScreenKeyHandler Controls => OnScreenKeyHandler.Instance!;
    public EnemyController Enemy => Enemies[0];
    public List<EnemyController> Enemies { get; } = [];

    static Arena() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => old.ForEach(static folder => Directory.Delete(folder, recursive: true));

    public Arena()
    {
        old.Add(saves);
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Dice.Source = new Random(7);
        Log.Written += Listen;
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        world.Resize(1280, 720);   // other tests draw smaller pictures
        Character.onSpawn += Greet;
        Scenes.Load("Sandbox").Activate().Forget();
        Patience.Wait(world, () => Enemies.Count > 0);
        Run(0.1);
    }

    void Listen(LogLevel level, string text, string? trace)
    {
        if (level == LogLevel.Error) errors.Add(text);
    }

    void Greet(Character character) { if (character is EnemyController enemy) Enemies.Add(enemy); }

    public void Run(double seconds)
    {
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--) world.Frame();
    }

    /// <summary>False if it has not happened after that many seconds.</summary>
    public bool RunUntil(Func<bool> happened, double seconds, Action? meanwhile = null)
    {
        for (var frame = seconds * 60; frame > 0; frame--)
        {
            if (happened()) return true;
            meanwhile?.Invoke();
            world.Frame();
        }
        return happened();
    }

    // Keys

    public void Set(Key key, bool down)
    {
        if (down) DeviceFeed.Press(key);
        else DeviceFeed.Release(key);
    }

    public void Tap(Key key)
    {
        Set(key, true);
        Run(1 / 60.0);
        Set(key, false);
        Run(1 / 60.0);
    }

    // Looking and changing

    /// <summary>Brings an enemy in, that far from the hunters.</summary>
    public EnemyController Call(string template, float away, bool isBoss = false)
    {
        SandboxController.Call(template, Player.Position.X + away, isBoss);
        return Enemies[^1];
    }

    public List<EnemyHealthBar> Bars => World.Find("HealthBars")!.AllBelow<EnemyHealthBar>(includeHidden: true);

    /// <summary>An object of the battle display.</summary>
    public T Display<T>(string path) where T : class => World.Find("Stage/BattleHud/" + path)!.Get<T>()!;

    public void Dispose()
    {
        Character.onSpawn -= Greet;
        Log.Written -= Listen;
        world.Dispose();
        Assert.Empty(errors);
    }
}
