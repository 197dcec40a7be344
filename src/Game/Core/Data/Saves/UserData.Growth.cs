using Game.Core.Data.Wallet;
using Game.Core.Registry;

namespace Game.Core.Data.Saves;

// Account level and hunter rank: experience raises the level; honour and level allow higher ranks.
partial class UserData
{
    // Experience

    /// <summary>
    /// Adds experience, and raises the level for each time there is enough. At the highest level no experience is added.
    /// </summary>
    public void AddExp(int gain, Place place)
    {
        lastExp = exp;
        if (level >= HighestLevel) return;

        exp = (int)Math.Clamp((long)exp + gain, 0, int.MaxValue);
        while (CanLevelUp())
        {
            exp -= GetRequireExp(level);
            LevelUp();
        }
        Update();
        ResourceLog.LogChange(CurrencyKind.Experience.Id, gain, place, lastExp);
    }

    /// <summary>Whether there is enough experience for the next account level.</summary>
    public bool CanLevelUp() => exp >= GetRequireExp(level);

    /// <summary>The experience needed at an account level to reach the next one; out of reach at the highest level.</summary>
    public static int GetRequireExp(int level)
    {
        if (level >= HighestLevel) return int.MaxValue;
        var info = SheetDataManager.Instance.gameInfo;
        return (int)(info.expBase * MathF.Pow(info.expIncreasement / 100f, level - info.secondExpIncreasement));
    }

    /// <summary>
    /// Raises the account level by one, without using up experience. This brings ability points, new features and skills.
    /// </summary>
    public void LevelUp()
    {
        level++;
        foreach (var hunter in DataManager.Instance.cis.listCharacter) hunter.remainPoint += StatPointsPerLevel;
        UnlockFunctions();
        LearnSkills();
        onLevelUp?.Invoke(this, level);
        Update();
        ResourceLog.Current.LogLevelUp(level);
    }

    /// <summary>
    /// Whether the player can use a feature. Tower and challenges depend only on the level; lessons can lock the others.
    /// </summary>
    public bool IsOpen(FunctionType function) => function < FunctionType.Tower
        ? isFunctionUnlocked[(int)function]
        : level >= SheetDataManager.Instance.functionUnlockData.LevelOf(function);

    /// <summary>Unlocks exactly the features that the account level allows.</summary>
    public void UnlockFunctions()
    {
        var levels = SheetDataManager.Instance.functionUnlockData.unlockLevels;
        for (var i = 0; i < Math.Min(isFunctionUnlocked.Length, levels.Length); i++) isFunctionUnlocked[i] = level >= levels[i];
    }

    /// <summary>Gives all hunters the first level of each skill that the account level allows. It costs nothing.</summary>
    public void LearnSkills()
    {
        var skills = SheetDataManager.Instance.gameInfo.skillUpgradeInfos;
        var hunters = DataManager.Instance.cis.listCharacter;
        for (var id = 0; id < skills.Count; id++)
            if (skills[id].GetMaxLevelSkillOfLevel(level) >= 0 && hunters[0].pointInSkills[id] == 0)
                foreach (var hunter in hunters) hunter.pointInSkills[id] = 1;
    }

    // Honour and hunter rank

    /// <summary>Adds honour. The hunter rank only rises with <see cref="RankUp"/>.</summary>
    /// <param name="hp">Honour points.</param>
    public void AddHonorPoint(int hp, Place place, string? productId = null)
    {
        var before = honorPoint;
        honorPoint = int.CreateSaturating((long)honorPoint + hp);
        Update();
        ResourceLog.LogChange(CurrencyKind.Honour.Id, hp, place, before, productId: productId);
    }

    static List<DiduzaRankSO> Ranks => SheetDataManager.Instance.rankCollection.list;

    bool MeetsRequirements(DiduzaRankSO rank) => level >= rank.requiredLevel && honorPoint >= rank.requiredHonorPoint;

    public int GetRank() => rankInfo;

    /// <summary>The rank after the player's; null at the highest.</summary>
    public DiduzaRankSO? GetNextRank() => rankInfo + 1 < Ranks.Count ? Ranks[rankInfo + 1] : null;

    /// <summary>Whether there is a next rank and the player meets its requirements.</summary>
    public bool CanRankUp() => GetNextRank() is { } next && MeetsRequirements(next);

    /// <summary>
    /// Raises the hunter rank by one, up to the highest, without checking the requirements: see <see cref="CanRankUp"/>.
    /// </summary>
    public void RankUp()
    {
        if (rankInfo + 1 < Ranks.Count) rankInfo++;
        Update();
        ResourceLog.Current.LogRankUp(rankInfo);
    }

    /// <summary>Lowers the rank if the player does not meet its requirements. Runs only once per profile.</summary>
    public void CheckRank()
    {
        if (isRankValidated) return;
        var allowed = Math.Max(0, Ranks.TakeWhile(MeetsRequirements).Count() - 1);
        rankInfo = Math.Min(rankInfo, allowed);
        isRankValidated = true;
    }
}
