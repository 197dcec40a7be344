using System.Numerics;
using Engine.Input;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Stage;

namespace Game.Tests.Journey.Campaign;

/// <summary>Plays a level of the campaign with keys, without any tactics: runs to the gate and attacks enemies on the way.</summary>
sealed class LevelBot : IDisposable
{
    const float Reach = 2.2f, OnSameHeight = 2.4f, Below = 1.5f;

    readonly PlayedGame game;
    readonly List<EnemyController> enemies = [];
    readonly MapWalker walker;

    public static CampaignGameController Stage => CampaignGameController.Instance!;
    public static PlayerController Player => PlayerController.Instance!;

    /// <summary>Enters a level and waits until the hunters may act.</summary>
    public LevelBot(PlayedGame game, CampaignLevel.LevelInfo level)
    {
        this.game = game;
        Character.onSpawn += Register;
        var hasBegun = false;
        void Begin() => hasBegun = true;
        CampaignGameController.onStageBegin += Begin;
        CampaignGameController.StartCampaign(level);
        game.WaitFor(() => hasBegun);
        CampaignGameController.onStageBegin -= Begin;
        walker = new MapWalker();
    }

    /// <summary>Finds a level by its name, such as "1-2-3".</summary>
    public static CampaignLevel.LevelInfo Level(string name) => SheetDataManager.Instance.chapterData.Find(name)!;

    void Register(Character character)
    {
        if (character is EnemyController enemy && !enemies.Contains(enemy)) enemies.Add(enemy);
    }

    /// <summary>Plays until the level is won or lost, or the time is up. Returns whether it was won.</summary>
    public bool Play(double seconds, Action? eachFrame = null)
    {
        for (var frame = seconds * 60; frame > 0 && Stage.isProcessing; frame--)
        {
            if (NearestEnemy() is { } enemy) Fight(enemy);
            else
            {
                MapWalker.Hold(Key.J, false);
                walker.GoTo(Stage.gate!.Object.Position);
            }
            eachFrame?.Invoke();
            game.Run(1 / 60.0);
        }
        MapWalker.ReleaseKeys();
        MapWalker.Hold(Key.J, false);
        return Stage.isFinished && !Player.isDead;
    }

    EnemyController? NearestEnemy() =>
        enemies.Where(static enemy => !enemy.isDead && enemy.Object.IsActive).MinBy(static enemy => Vector2.DistanceSquared(enemy.Position, Player.Position));

    void Fight(EnemyController enemy)
    {
        var gap = enemy.Position - Player.Position;
        var isNear = Math.Abs(gap.X) < Reach && gap.Y is > -Below and < OnSameHeight;
        var mustTurn = Math.Abs(gap.X) > 0.3f && gap.X * Player.GetFacing() < 0;
        MapWalker.Hold(Key.J, isNear && !mustTurn && Clock.Frames % 10 < 4);
        if (!isNear) walker.GoTo(enemy.Position);
        else if (mustTurn) walker.Walk(enemy.Position.X);
        else MapWalker.ReleaseKeys();
    }

    public void Dispose() => Character.onSpawn -= Register;
}
