/*
 * Checks the leaderboards both with a web service and without one, when results stay on the
 * machine. LeaderboardServer plays the service on a local port: a test sets Answer, gets a client
 * from Board and can read the requests in Asked. Boards created directly use the results on the
 * machine, because Board sets the addresses only while it creates its client. Get connects the
 * asynchronous calls with the game by running it until the answer is there.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine.Storage;
using Game.Core;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Shell.Kit;

namespace Game.Tests.Journey.DungeonModes;

public sealed class LeaderboardTests
{
    /// <summary>
    /// Mixes what a service may send: numbers as text or as plain numbers, a time that is no
    /// number, a name that is null and a field nobody needs.
    /// </summary>
    const string Entries = """
        {"board":{"leaderboard":{"entry":[
        {"name":"a","score":"30","seconds":"3725","text":"Lanternfox","date":"x"},
        {"name":"b","score":7,"seconds":"soon","text":null}]}}}
        """;

    [Fact]
    public void Results_are_sent_to_the_service_and_read_in_pages()
    {
        using var game = new PlayedGame();
        using var server = new LeaderboardServer();
        // Each of these signs would change the meaning of an address, so the name must arrive
        // escaped, with the slash as %2F and the space as %20.
        DataManager.Instance.userSaveData.userName = "A/B? #1%";
        var id = DataManager.Instance.userSaveData.loginData!.id;
        // One server plays all three services: pages as JSON, ranks as a line with bars and a
        // plain OK for published results.
        server.Answer = static path => path.Contains("/json/") ? Entries : path.Contains("/pipe-get/") ? "x|1|2|3|4|41" : "OK";
        var board = server.Board();

        Assert.True(Get(game, board.PublishScore(30, 637134336000000000)));
        Assert.Equal($"POST /write/add/{id}/30/637134336000000000/A%2FB%3F%20%231%25", server.Asked.Single());
        var page = Get(game, board.GetLeaderBoard(30, 10))!;
        // Ranks continue from the requested start, so the entries get 30 and 31. 3725 seconds are
        // 1 hour, 2 minutes and 5 seconds, while the unreadable time and the null name become
        // empty texts.
        Assert.Equal([(30, "Lanternfox", "30", "01:02:05"), (31, "", "7", "")],
            page.entry.Select(static entry => (entry.rank, entry.text, entry.score, entry.Time)));
        // The rank is the sixth field of the line.
        Assert.Equal(41, Get(game, board.GetRank()));

        var asked = server.Asked.Count;
        // The same page comes back without a new request, so the board keeps what it has read.
        Assert.Same(page, Get(game, board.GetLeaderBoard(30, 10)));
        Assert.Equal(asked, server.Asked.Count);
        game.TakeErrors();
    }

    /// <summary>Late, wrong and huge answers all count as none.</summary>
    [Fact]
    public void Faulty_service_only_leaves_the_leaderboard_empty()
    {
        using var game = new PlayedGame();
        using var server = new LeaderboardServer();
        // The answers fail at different depths: no JSON at all, a wrong kind of root, a missing or
        // wrong node inside, a million characters, an error status and a closed connection.
        string[] wrong =
        [
            "", "{", "[]", "7", "null", """{"board":null}""", """{"board":{"leaderboard":null}}""", """{"board":{"leaderboard":[1]}}""",
            new string('x', 1 << 20), LeaderboardServer.Fails, LeaderboardServer.HangsUp,
        ];
        foreach (var answer in wrong) IsNoAnswer(answer);
        // A list that is null counts as a valid board without entries, so the page is empty and
        // not null.
        server.Answer = static _ => """{"board":{"leaderboard":{"entry":null}}}""";
        Assert.Empty(Get(game, server.Board().GetLeaderBoard(0, 10))!.entry);
        // Too few fields, a rank that is no number and a negative rank.
        foreach (var line in new[] { "a|b", "1|2|3|4|5|six", "1|2|3|4|5|-1" })
        {
            server.Answer = _ => line;
            Assert.Null(Get(game, server.Board().GetRank()));
        }

        // Shorter than the 2 seconds the server sleeps. The limit is static and shared by all
        // boards, so it has to be put back even if the check fails.
        LeaderBoardHandler.Timeout = TimeSpan.FromSeconds(0.3);
        try { IsNoAnswer(LeaderboardServer.Sleeps); }
        finally { LeaderBoardHandler.Timeout = TimeSpan.FromSeconds(5); }

        void IsNoAnswer(string answer)
        {
            server.Answer = _ => answer;
            // A new board for each answer, since a board keeps pages and could otherwise return an
            // earlier one.
            var board = server.Board();
            Assert.Null(Get(game, board.GetLeaderBoard(0, 10)));
            Assert.Null(Get(game, board.GetRank()));
        }
    }

    [Fact]
    public void Results_are_kept_on_this_machine_without_a_service()
    {
        using var game = new PlayedGame();
        var player = DataManager.Instance.userSaveData;
        Publish("first", "Quiet Heron", 12, 900);
        Publish("second", "Old Turtle", 12, 800);
        // The better result replaces the player's first one, so there is one line for this player.
        // The result of 0 below does not appear at all.
        Publish("second", "Old Turtle", 15, 1000);
        Publish("third", "Nobody", 0, 0);

        var board = new ChallengeLeaderBoard();
        Assert.Equal(["Old Turtle 15", "Quiet Heron 12"], Get(game, board.GetLeaderBoard(0, 10))!.entry.Select(static entry => $"{entry.text} {entry.score}"));
        // The player is still the third one, who has no entry and therefore no rank.
        Assert.Null(Get(game, board.GetRank()));
        player.loginData!.id = "first";
        // Ranks count from 0, so 1 is the second place.
        Assert.Equal(1, Get(game, board.GetRank()));

        void Publish(string id, string name, int score, int seconds)
        {
            (player.loginData!.id, player.userName) = (id, name);
            // Each result goes through a new board, so it must be stored outside the object to be
            // found later.
            Get(game, new ChallengeLeaderBoard().PublishScore(score, seconds));
        }
    }

    [Fact]
    public void Last_page_of_a_leaderboard_has_no_next_one()
    {
        using var game = new PlayedGame();
        var (login, board) = (DataManager.Instance.userSaveData.loginData!, new ChallengeLeaderBoard());
        // Ten results fill a page exactly, so the panel cannot tell at first that nothing follows.
        // The tap finds no more entries: the ten rows stay and the button is switched off.
        for (var player = 1; player <= 10; player++)
        {
            login.id = $"{player}";
            board.Keep(player, 60);
        }
        LeaderboardPanel.Create(static panel => panel.SetUp());
        game.Run(1);
        var pages = LeaderboardPanel.Instance!.pages;
        Assert.True(pages.on.Clickable);
        game.Tap(pages.on.Object);
        game.Run(0.5);
        Assert.Equal((1, false, 10), (pages.Page, pages.on.Clickable, PlayedGame.All<RankView>().Count(static row => row.Object.IsActive)));
    }

    [Fact]
    public void New_name_appears_in_all_entries_of_the_player()
    {
        using var game = new PlayedGame();
        var save = DataManager.Instance;
        TowerLeaderBoard.Instance.Keep(7, 1);
        // Puts the two results into different seasons, so the new name has to reach more than the
        // current one.
        save.towerSaveData.season++;
        TowerLeaderBoard.Instance.Keep(5, 1);
        save.userSaveData.Rename("Rin");
        TowerLeaderBoardPanel.Create(static panel => panel.SetUp());
        game.Run(1);
        Assert.Equal(["Rin", "Rin"], PlayedGame.All<RankView>().Where(static row => row.Object.IsActive).Select(static row => row.nameText.Text));
    }

    [Fact]
    public void Hunters_power_follows_the_account_level()
    {
        using var game = new PlayedGame();
        DataManager.Instance.userSaveData.LevelUp();
        // Calculated after the new level, from the strongest of all hunters, as the panel should
        // show it.
        var power = DataManager.Instance.cis.listCharacter.Max(static hunter => hunter.Clone().combatPower);
        LeaderboardPanel.Create(static panel => panel.SetUp());
        game.Run(1);
        Assert.Equal(GameUtility.Amount(power), LeaderboardPanel.Instance!.powerText.Text);
    }

    /// <summary>Equal results are ranked by that moment.</summary>
    [Fact]
    public void Cleared_tower_counts_with_the_moment_of_its_last_floor()
    {
        var tower = new TowerSaveData { current = 1 };
        tower.saves[TowerSaveData.FirstTower] = new DungeonSaveData { clearDate = 7 };
        // The second tower has been started without a cleared floor. The moment 7 must therefore
        // come from the first tower, as the empty save has none to offer.
        tower.saves[TowerSaveData.FirstTower + 1] = new DungeonSaveData();
        Assert.Equal((100, 7), TowerLeaderBoard.ResultOf(tower));
    }

    /// <summary>
    /// Reads the result only once the task has ended, so it never blocks the game. A failed task
    /// also ends the wait and throws here.
    /// </summary>
    static T Get<T>(PlayedGame game, Task<T> answer)
    {
        game.WaitFor(() => answer.IsCompleted);
        return answer.Result;
    }

    /// <summary>Answers requests as the test wants, also with errors.</summary>
    sealed class LeaderboardServer : IDisposable
    {
        /// <summary>
        /// These answers are signals for Serve: an error status, a connection closed without a
        /// word, and a reply that comes 2 seconds late.
        /// </summary>
        public const string Fails = "500", HangsUp = "hangs up", Sleeps = "sleeps";

        /// <summary>
        /// Port 0 lets the system choose a free port, so servers of several tests do not collide.
        /// </summary>
        readonly TcpListener listener = new(IPAddress.Loopback, 0);

        public ConcurrentQueue<string> Asked { get; } = new();
        public Func<string, string> Answer { get; set; } = static _ => "";

        public LeaderboardServer()
        {
            listener.Start();
            // Requests are not awaited, so a sleeping one does not hold up the next. The loop ends
            // when Dispose stops the listener and the pending accept throws.
            _ = Task.Run(async () =>
            {
                while (true) _ = Serve(await listener.AcceptTcpClientAsync());
            });
        }

        /// <summary>Creates a client that uses this server.</summary>
        public ChallengeLeaderBoard Board()
        {
            // The addresses are needed only while the board is created. Deleting them afterwards,
            // even after an error, keeps other boards from using this server.
            Preferences.Set("LBPostApi", $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/write");
            Preferences.Set("LBGetApi", $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/read");
            try { return new ChallengeLeaderBoard(); }
            finally
            {
                Preferences.Delete("LBPostApi");
                Preferences.Delete("LBGetApi");
            }
        }

        async Task Serve(TcpClient client)
        {
            using (client)
            {
                using var reader = new StreamReader(client.GetStream());
                // Keeps the method and path of the first line, so "GET /read/x HTTP/1.1" becomes
                // "GET /read/x".
                var asked = string.Join(' ', (await reader.ReadLineAsync() ?? "").Split(' ').Take(2));
                // Skips the headers up to the empty line that ends them, or to the end of the
                // connection.
                while (await reader.ReadLineAsync() is { Length: > 0 }) { }
                // Noted before answering, so requests that get no reply are counted too.
                Asked.Enqueue(asked);
                var answer = Answer(asked);
                if (answer == HangsUp) return;
                if (answer == Sleeps) await Task.Delay(2000);
                var body = Encoding.UTF8.GetBytes(answer);
                // The length counts bytes and not characters, which differ as soon as a text
                // leaves ASCII.
                var head = $"HTTP/1.1 {(answer == Fails ? "500 Oh" : "200 OK")}\r\nContent-Length: {body.Length}\r\nConnection: close\r\n\r\n";
                await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(head));
                await client.GetStream().WriteAsync(body);
            }
        }

        public void Dispose() => listener.Stop();
    }
}
