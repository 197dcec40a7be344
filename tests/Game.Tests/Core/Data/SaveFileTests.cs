/*
 * Covers the life of a save file: its creation, JSON form, moments of writing, and recovery from
 * damage. Most tests play through Player.Start, close the window by way of Folder, alter the files
 * on disk and start a second player on the same folder. What that player owns, together with
 * SaveStatus.Trouble, shows which copy was loaded. Recovery relies on the previous save staying
 * beside the newest one, so the tests write at least twice when an older copy is to be found.
 */
using Engine;
using Game.Core.Data;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Village.Shop.Pass;

namespace Game.Tests.Core.Data;

public class SaveFileTests
{
    [Fact]
    public void New_player_gets_a_profile_two_armed_hunters_and_a_save_file()
    {
        using var player = Player.Start();
        // The number after the name has one to five digits and no leading zero.
        Assert.Matches("^Diduza[1-9][0-9]{0,4}$", player.Profile.userName);
        Assert.True(Guid.TryParse(player.Profile.loginData!.id, out _));
        Assert.Equal(["00000000", "00000003"], player.Save.cis.listCharacter.Select(static hunter => hunter.GetEquipment(0)!.GetId()));
        Assert.Equal([0, 100, 101, 102, 200, 201, 202], player.Save.dungeonSave.dungeonSaveData.Keys);
        var wallet = player.Save.currency;
        Assert.Equal((30, 30, 0, false), (wallet.energy, wallet.limitEnergy, wallet.coin, wallet.isRecharging));
        Assert.True(File.Exists(player.SaveFile));
        Assert.Equal(SaveTrouble.None, SaveStatus.Trouble);
    }

    [Fact]
    public void Save_file_keeps_the_names_and_order_of_its_members()
    {
        using var player = Player.Start();
        var json = SaveJson.ToText(player.Save);

        // Each call starts a new search at the first place where its first name occurs, so the
        // three lists check a whole save, an item and a hunter separately.
        AssertInOrder(json, "playerInventory", "miracleList", "premiumGachaPools", "cis", "campaignSaveData", "userSaveData", "dungeonSave",
            "BPSaveData", "diduzaClanSaveData", "currency", "userProgressSaveData", "dailyGiftData", "achievementSaveData",
            "offlineRewardControl", "gp2", "tsd2");
        AssertInOrder(json, "name", "weapName", "setName", "rank", "level", "mainStat", "subStats", "valueStats", "valueSubStats", "packIndex",
            "uniqueId", "amount", "totalEarn", "totalSpend", "processingQuantity", "id1", "id2", "id3", "id4");
        AssertInOrder(json, "id", "listEquips", "weaponSkin", "outfitSkin", "combatPower", "vlSubStats", "listSetHolders", "currentSetEffect",
            "numOfSetEquiped", "dpp", "hpp", "atpp", "rmp", "pointInSkills", "attack", "critRate", "critDmg", "def", "hp", "knockBackHp",
            "movementSpeed", "reduceDmgFront", "increaseDmgBehind");
        // Empty members are written as null rather than left out, and whole floats keep their
        // decimal point.
        Assert.Contains("\"premiumGachaPools\":null", json);
        Assert.Contains("\"movementSpeed\":10.0", json);
        Assert.DoesNotContain("itemData", json);
        // A new player must have a real start day, not the default DateTime of year 1.
        Assert.DoesNotContain("\"startDailyRewardDay\":\"0001", json);
    }

    /// <summary>
    /// Looks for each name from the position of the one before it. Other members may stand in
    /// between, but a name that occurs only earlier in the text fails the test.
    /// </summary>
    static void AssertInOrder(string json, params string[] members)
    {
        var at = json.IndexOf($"\"{members[0]}\":", StringComparison.Ordinal);
        var start = at;
        foreach (var member in members)
        {
            var next = json.IndexOf($"\"{member}\":", at, StringComparison.Ordinal);
            Assert.True(next >= 0, $"\"{member}\" does not follow in {json.Substring(start, Math.Min(400, json.Length - start))}");
            at = next;
        }
    }

    /// <summary>
    /// The starting values of several members differ from the type's defaults, so a member left
    /// alone can be told from one reset by reading. No input names "missing", which must therefore
    /// stay 7.
    /// </summary>
    public sealed class Sample
    {
        public int whole = 5, missing = 7;
        public float fraction;
        public long ticks;
        public bool flag;
        public List<int> list = [1];
        public int[] array = [1, 2, 3];
        public Dictionary<int, string> map = new() { [1] = "old", [2] = "kept" };
        public DateTime date;
        public SerializedDictionary<int, bool> pairs = new();
    }

    /// <summary>
    /// Names match regardless of case, and simple values are converted: "12" becomes 12 and true
    /// becomes 1. Lists are appended to, so [1] and [2,3] give [1,2,3], while arrays are replaced
    /// and maps merged by key. Unknown members survive and are written last, repeated keys in pairs
    /// are both kept, and null turns a number into 0.
    /// </summary>
    [Theory]
    [InlineData("{}", "{\"whole\":5,\"missing\":7,\"fraction\":0.0,\"ticks\":0,\"flag\":false,\"list\":[1],\"array\":[1,2,3],\"map\":{\"1\":\"old\",\"2\":\"kept\"},\"date\":\"0001-01-01T00:00:00\",\"pairs\":{\"fields\":[]}}")]
    [InlineData("{\"WHOLE\":\"12\",\"fraction\":12,\"ticks\":true,\"flag\":1,\"list\":[2,3],\"array\":[9],\"map\":{\"1\":\"new\"},\"unknown\":{\"a\":[1]},\"date\":\"2026-03-10T07:00:00.5\",\"pairs\":{\"fields\":[{\"key\":3,\"value\":true},{\"key\":3,\"value\":false}]}}",
        "{\"whole\":12,\"missing\":7,\"fraction\":12.0,\"ticks\":1,\"flag\":true,\"list\":[1,2,3],\"array\":[9],\"map\":{\"1\":\"new\",\"2\":\"kept\"},\"date\":\"2026-03-10T07:00:00.5\",\"pairs\":{\"fields\":[{\"key\":3,\"value\":true},{\"key\":3,\"value\":false}]},\"unknown\":{\"a\":[1]}}")]
    [InlineData("{\"whole\":null,\"fraction\":0.1}", "{\"whole\":0,\"missing\":7,\"fraction\":0.1,\"ticks\":0,\"flag\":false,\"list\":[1],\"array\":[1,2,3],\"map\":{\"1\":\"old\",\"2\":\"kept\"},\"date\":\"0001-01-01T00:00:00\",\"pairs\":{\"fields\":[]}}")]
    public void Reading_a_save_changes_only_the_members_it_contains(string json, string afterwards) =>
        Assert.Equal(afterwards, SaveJson.ToText(SaveJson.FromText<Sample>(json)));

    /// <summary>
    /// 3000000000 is above the int maximum of 2147483647. The read must throw rather than wrap the
    /// number or keep the old value.
    /// </summary>
    [Fact]
    public void Number_out_of_range_makes_the_whole_read_fail() =>
        Assert.ThrowsAny<Exception>(static () => SaveJson.FromText<Sample>("{\"whole\":3000000000}"));

    [Fact]
    public void Closing_the_window_saves_the_progress()
    {
        // Nothing saves explicitly here, so the 123 coins can reach the second player only through
        // the save made on closing.
        var folder = Folder(static player => CurrencyKind.Coin.Add(123, Place.Quest));
        using var again = Player.Start(folder);
        Assert.Equal(123, again.Save.currency.coin);
    }

    [Fact]
    public void Save_file_is_written_every_30_s_of_activity_and_when_the_window_loses_focus()
    {
        using var player = Player.Start();
        var written = 0;
        // Without activity even 31 s bring no write, so elapsed time alone is not enough.
        Assert.False(Changes(31));

        // One sign of life leads to one write. The second 30 s stay quiet because nothing sets
        // isAlive again.
        DataManager.Instance.isAlive = true;
        Assert.True(Changes(30));
        Assert.False(Changes(30));

        player.LoseFocus();
        Assert.True(Changes(0.2));
        // Losing the focus again straight after a write must leave the file as it is.
        player.LoseFocus();
        Assert.False(Changes(0.2));

        player.Save.Save();
        Assert.False(Changes(0.2));
        // Two requests made together must both be answered, so the test counts callbacks and not
        // just the change of the file.
        player.Save.Save(_ => written++);
        player.Save.Save(_ => written++);
        Assert.True(Changes(0.2));
        player.WaitFor(() => written == 2);

        // Compares the bytes before and after the given time, which means a write of identical
        // bytes would count as no change. Waiting for IsUpToDate keeps a write still under way
        // from being missed.
        bool Changes(double seconds)
        {
            var before = File.ReadAllBytes(player.SaveFile);
            player.Run(seconds);
            player.WaitFor(static () => SaveUtility.Instance.IsUpToDate);
            player.Run(0.1);
            return !before.AsSpan().SequenceEqual(File.ReadAllBytes(player.SaveFile));
        }
    }

    /// <summary>
    /// A length from 0 up keeps that many bytes, and a negative one cuts bytes off the end: -16
    /// drops the last 16. With int.MaxValue the file stays whole and gets the extra zero bytes
    /// appended.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 0)]
    [InlineData(33, 0)]
    [InlineData(-16, 0)]
    [InlineData(-1, 0)]
    [InlineData(int.MaxValue, 7)]
    [InlineData(int.MaxValue, 16)]
    public void Save_file_of_wrong_length_is_set_aside_and_the_previous_one_loaded(int length, int extra) => DamageAndLoad(
        file => length == int.MaxValue ? [.. file, .. new byte[extra]] : file[..(length < 0 ? file.Length + length : length)]);

    [Fact]
    public void Flipped_bit_in_the_save_file_loses_at_most_the_last_save()
    {
        // The fixed seed flips the same bits on every run, so a failure can be repeated.
        var random = new Random(7);
        for (var bit = 0; bit < 128; bit += 5) Flip(bit);   // the start value decides the first letters of the file
        // Bits 128 to 31999 lie in bytes 16 to 3999, so the save file must be at least 4000 bytes
        // long.
        for (var round = 0; round < 25; round++) Flip(random.Next(128, 8 * 4000));

        static void Flip(int bit) => DamageAndLoad(file =>
        {
            // Bit 13, for example, is in byte 1 and has the mask 1 << 5, which is 32.
            file[bit / 8] ^= (byte)(1 << (bit % 8));
            return file;
        }, mayBeHarmless: true);
    }

    /// <summary>
    /// Makes an older save with 100 coins and a newer one with 111, damages the newer and starts
    /// the game on the folder. The expected outcome is 100 coins, a reported older copy and the
    /// damaged file set aside.
    /// </summary>
    static void DamageAndLoad(Func<byte[], byte[]> damage, bool mayBeHarmless = false)
    {
        var folder = Folder(static player =>
        {
            CurrencyKind.Coin.Add(100, Place.Quest);
            player.Save.SaveNow();
            // These 11 coins are saved only when Folder closes the window, which pushes the save
            // with 100 coins back to second place.
            CurrencyKind.Coin.Add(11, Place.Quest);
        });
        var file = Path.Combine(folder, SaveUtility.FileName);
        var damaged = damage(File.ReadAllBytes(file));
        File.WriteAllBytes(file, damaged);

        using var player = Player.Start(folder);
        // Some flipped bits may leave the save readable. Having all 111 coins proves that nothing
        // was lost, so there is no older copy to check for.
        if (mayBeHarmless && player.Save.currency.coin == 111) return;
        Assert.Equal(100, player.Save.currency.coin);
        Assert.Equal(SaveTrouble.OlderCopyLoaded, SaveStatus.Trouble);
        // The file set aside must hold the damaged bytes unchanged, and there must be just one.
        Assert.Equal(damaged, File.ReadAllBytes(Assert.Single(Directory.GetFiles(folder, "*.damaged-*"))));
    }

    [Fact]
    public void Unreadable_save_files_are_kept_and_reported()
    {
        // SaveNow and the closing of the window write one save each, which accounts for the two
        // damaged files expected below.
        var folder = Folder(static player => player.Save.SaveNow());
        foreach (var file in Directory.GetFiles(folder)) File.WriteAllText(file, "no save at all, but long enough for a block");

        using var player = Player.Start(folder);
        Assert.Equal(0, player.Save.currency.coin);
        Assert.Equal(SaveTrouble.ProgressLost, SaveStatus.Trouble);
        Assert.Equal(2, Directory.GetFiles(folder, "*.damaged-*").Length);
    }

    [Fact]
    public void Save_with_missing_parts_gets_new_ones_and_keeps_the_others()
    {
        var folder = Directory.CreateTempSubdirectory("save").FullName;
        // Writes a save by hand in a world of its own, which is disposed before the player starts.
        // Both ticket numbers are 0 to show that loading brings them up to 10 while the 77 coins
        // stay.
        using (new World())
            new SaveUtility(folder, Player.Key).Save(new FullSavePackage { currency = new Currency { coin = 77, limitTowerTicket = 0, towerTicket = 0 } });

        using var player = Player.Start(folder);
        Assert.Equal((77, 10, 10), (player.Save.currency.coin, player.Save.currency.towerTicket, player.Save.currency.limitTowerTicket));
        Assert.Equal(2, player.Save.cis.listCharacter.Count);
        Assert.Equal(SaveTrouble.None, SaveStatus.Trouble);
    }

    /// <summary>
    /// Each action spoils one part of a save that can still be written and read: nulls inside
    /// lists, a missing list, or negative numbers. Only a check of the contents can notice them.
    /// </summary>
    public static TheoryData<Action<FullSavePackage>> Spoiled => new(
        static save => save.BPSaveData[0].quests!.questSaveData.Insert(3, null!),
        static save => save.BPSaveData[1].quests!.questSaveData = null!,
        static save => save.playerInventory.craftMaterials.Add(null!),
        static save => save.growPackSaveData.packs![2] = null!,
        static save => save.dungeonSave.SetUpChallenge(0).dungeonSaveDatas![1].allReward = null!,
        static save => save.currency.coin = -500,
        static save => save.userSaveData.rankInfo = -3);

    /// <summary>
    /// The rows hold delegates, which test discovery cannot serialize, so they are listed only when
    /// the test runs.
    /// </summary>
    [Theory, MemberData(nameof(Spoiled), DisableDiscoveryEnumeration = true)]
    public void Save_with_impossible_values_is_replaced_by_the_previous_one_or_repaired(Action<FullSavePackage> spoil)
    {
        // The first round leaves a good previous save to return to. The second has none, so the
        // spoiled save itself must be repaired, without any trouble being reported.
        foreach (var hasBetter in new[] { true, false })
        {
            var folder = Folder(static player => CurrencyKind.Gem.Add(100, Place.Quest));
            using (new World())
            {
                var saves = new SaveUtility(folder, Player.Key);
                var save = saves.Read<FullSavePackage>(Path.Combine(folder, SaveUtility.FileName))!;
                // Gives the passes 30 quests each, so that the actions that insert a null or
                // remove the list have something to spoil.
                save.BPSaveData.ForEach(static pass => pass.quests = new()
                {
                    questSaveData = [.. Enumerable.Range(0, 30).Select(static _ => new QuestSaveData.QuestData { configs = [1] })],
                });
                // Two saves are written in either round, which replaces both copies left by
                // Folder. Spoiling before the first makes both bad; spoiling between them leaves
                // the older one good.
                if (!hasBetter) spoil(save);
                saves.Save(save);
                if (hasBetter) spoil(save);
                saves.Save(save);
            }

            using var player = Player.Start(folder);
            Assert.Equal(hasBetter ? SaveTrouble.OlderCopyLoaded : SaveTrouble.None, SaveStatus.Trouble);
            // The 100 gems must survive in both rounds. Coins and rank are 0 either way, from the
            // good copy or from repairing -500 and -3.
            Assert.Equal((0, 100, 0), (player.Save.currency.coin, player.Save.currency.gem, player.Profile.rankInfo));
        }
    }

    [Fact]
    public void Game_continues_and_reports_when_the_save_cannot_be_written()
    {
        using var player = Player.Start();
        var file = player.SaveFile;
        Directory.CreateDirectory(file + ".new");   // nothing can be written there
        // 1 means that no answer has come yet. The loop runs the game until the callback replaces
        // it, and a failed write answers -1.
        var answer = 1;
        player.Save.Save(result => answer = result);
        while (answer == 1) player.Run(0.1);
        Assert.Equal((-1, SaveTrouble.CannotWrite), (answer, SaveStatus.Trouble));

        Directory.Delete(file + ".new");
        // Once the obstacle is gone, the next successful save must also clear the reported
        // trouble.
        Assert.True(player.Save.SaveNow());
        Assert.Equal(SaveTrouble.None, SaveStatus.Trouble);
    }

    /// <summary>Plays, closes the window and returns the save folder.</summary>
    static string Folder(Action<Player> play)
    {
        using var player = Player.Start();
        play(player);
        // Closing saves whatever play did last, so callers need no save of their own.
        player.CloseWindow();
        return player.Folder;
    }
}
