/*
 * Checks auto-play in two settings. In an Arena a PlayerDungeonBehaviorController is added by
 * hand, started and told of its enemy, which isolates how it moves and dodges. In a PlayedGame a
 * DungeonBot enters a run and the real button, question panel and card offer are used, which
 * covers daily uses, input and the choice of cards. Each test builds its own arena or game and
 * disposes of it at the end, because much of what it reads sits in static instances.
 */
using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Screens;
using Game.Tests.Fight;

namespace Game.Tests.Journey.Dungeon;

/// <summary>Auto-play, in which the hunters fight by themselves.</summary>
public sealed class AutoPlayTests
{
    [Fact]
    public void Higher_attention_avoids_more_hits()
    {
        Assert.True(Hits(attention: 10) < Hits(attention: 0));

        static int Hits(float attention)
        {
            using var arena = new Arena();
            var (player, goblin, hits) = (arena.Player, arena.Enemy, 0);
            // Both sides get the same large health, so that the fight can go on for the whole
            // minute and the two counts compare equal times.
            player.currentHp = goblin.cInfo.hp = goblin.currentHp = Arena.Sturdy;
            new GameObject("AutoPlay").Add(new PlayerDungeonBehaviorController { attention = attention }).StartAuto();
            PlayerDungeonBehaviorController.Instance!.IncreaseEnemy(goblin);
            // Hits on the goblin raise the same event, so the victim is checked. The event is
            // static: without the removal below, this handler would outlive its arena.
            void Count(Character victim, Character? attacker, bool isFirst) { if (victim == player) hits++; }
            Character.onHit += Count;
            arena.Run(60);   // about thirty hits without attention, seven with it
            Character.onHit -= Count;
            return hits;
        }
    }

    [Fact]
    public void Auto_play_takes_one_of_the_days_uses_per_run_and_needs_one()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).Enter(0);
        var left = AutoUses.Left;
        Assert.True(left > 0);
        // The second round expects the same number as the first, since switching on again within
        // one run costs nothing more.
        for (var time = 0; time < 2; time++)
        {
            Switch();
            Assert.Equal((true, left - 1), (PlayerController.Instance!.isAuto, AutoUses.Left));
            Switch();
        }

        // Clearing the flag in the save makes the next switch count as the first of a run. With
        // the uses then drained to 0, it must be refused.
        DungeonBot.Run.currentSave.isAuto = false;   // another run
        while (AutoUses.Left > 0) AutoUses.Take();
        Switch();
        Assert.False(PlayerController.Instance!.isAuto);

        void Switch()
        {
            DungeonGameUI.Instance!.OnClickAuto();
            game.Run(0.5);
            // Works for both directions: the question is accepted if its panel exists, and skipped
            // otherwise.
            AutoPlayPanel.Instance?.Accept();
            game.Run(0.5);
        }
    }

    /// <summary>Closing a pause menu over the question would let time continue.</summary>
    [Fact]
    public void Question_about_auto_play_stays_when_the_window_loses_focus()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();
        DungeonGameUI.Instance!.OnClickAuto();
        game.WaitFor(static () => AutoPlayPanel.Instance is { IsOpen: true });
        World.Current.Paused(true);
        game.Run(1);
        Assert.Equal((true, false), (AutoPlayPanel.Instance!.IsOpen, SettingsPanel.Instance!.IsOpen));
    }

    /// <summary>The pad's right button closes popups, but is the dash in a fight.</summary>
    [Fact]
    public void Button_that_declines_auto_play_does_not_dash()
    {
        using var game = new PlayedGame();
        new DungeonBot(game).EnterFight();
        DungeonGameUI.Instance!.OnClickAuto();
        game.WaitFor(static () => AutoPlayPanel.Instance is { IsOpen: true });
        game.Run(0.5);
        DeviceFeed.Press(PadButton.FaceRight);
        game.Run(0.1);
        // A scale of 1 shows that the panel has closed and time runs again, so a dash would have
        // been possible.
        Assert.Equal((1, false), (Clock.Scale, PlayerController.Instance!.isDashing));
    }

    [Fact]
    public void Auto_play_moves_away_after_ten_seconds_without_damage()
    {
        using var arena = new Arena();
        var goblin = arena.Enemy;
        arena.WaitForEntrance(goblin);
        goblin.SetFreeze(true);
        // With the goblin invulnerable, no blow of the hunters does damage and the time without
        // damage keeps growing.
        goblin.isVulnerable = false;
        new GameObject("AutoPlay").Add(new PlayerDungeonBehaviorController()).StartAuto();
        PlayerDungeonBehaviorController.Instance!.IncreaseEnemy(goblin);

        float Away() => Math.Abs(arena.Player.Position.X - goblin.Position.X);
        // The hunters arrive, stay within 8 for eight seconds, and leave during the next eight.
        // That brackets the ten seconds between 8 and 16 after arrival, and the last check wants
        // them back.
        Assert.True(arena.RunUntil(() => Away() < 3, 5));
        Assert.False(arena.RunUntil(() => Away() > 8, 8));
        Assert.True(arena.RunUntil(() => Away() > 8, 8));
        Assert.True(arena.RunUntil(() => Away() < 6, 8), "the hunters do not come back");
    }

    /// <summary>Keen Edge is a Common card, Fire Trail an Epic one.</summary>
    [Theory]
    [InlineData("Plain Style", 100, 11)]
    [InlineData("Simple Tools", 109, 1)]
    [InlineData("the player's choice", 100, 1, true)]
    public void Auto_play_takes_the_rarest_card_unless_the_style_or_the_player_prefers_another(string name, int style, int taken, bool isPlayers = false)
    {
        using var game = new PlayedGame();
        // The save is written before the bot enters, so the run continues at an open offer of
        // cards 1 and 11. Its one held card is the style: 100 leaves the choice to rarity and
        // gives 11, while 109 prefers 1.
        DataManager.Instance.dungeonSave.dungeonSaveData[0] = new DungeonSaveData(0, isUnlocked: true)
        {
            battleId = "1", stage = 2, isAuto = true, offer = [1, 11], buffs = [new DungeonBuffSaveData(style, level: 0, isUsed: true)],
        };
        new DungeonBot(game).Enter(0);
        DungeonGameUI.Instance!.StartAuto();
        if (isPlayers)
        {
            game.WaitFor(static () => BuffSelectPanel.Instance is { IsOpen: true });
            game.Run(1);
            BuffSelectPanel.Instance!.cards.Find(card => card.Buff?.buffCard.id == taken)!.OnSelect();
        }

        // The style already counts as one card, so a second one means that the offer has been
        // answered. The newest card is last.
        Assert.True(game.RunUntil(static () => DungeonBot.Run.playerBuffs.Count > 1, 60), name);
        Assert.Equal(taken, DungeonBot.Run.playerBuffs[^1].buffCard.id);
    }
}
