using Game.Core.Data.Items;
using Game.Core.Registry;

namespace Game.Core.Data.Hunters;

// Calculates a hunter's stats in this order: level and ability points, equipment, set bonus, sub-stats, percentages.
partial class CharacterInfo
{
    const int BaseCritDamage = 150;   // in percent; used only while the tables are not loaded
    const int PiecesForFirstBonus = 3, PiecesForBothBonuses = 5;   // worn pieces of a set

    /// <summary>
    /// Calculates all stats and the combat power again. Call it after any change of level, points or equipment. Does
    /// nothing while no save is loaded.
    /// </summary>
    public void FinalStat()
    {
        if (DataManager.Instance != null && DataManager.Instance.userSaveData != null)
            FinalStat(DataManager.Instance.userSaveData.level, DataManager.Instance.playerInventory);
    }

    /// <summary>Calculates all stats and the combat power again, with the account level and inventory of this save.</summary>
    public void FinalStat(FullSavePackage save) => FinalStat(save.userSaveData.level, save.playerInventory);

    void FinalStat(int accountLevel, PlayerInventory inventory)
    {
        attack = hp = def = 0;
        critRate = 0;
        critDmg = BaseCritDamage;
        attackPercent = defPercent = hpPercent = 0;
        vlSubStats = new float[StatKinds];

        SetBaseStats(SheetDataManager.Instance.gameInfo, accountLevel - 1);
        var power = AddEquipment(inventory, accountLevel - 1);
        AddSetBonus();
        for (var kind = 0; kind < StatKinds; kind++) Add((StatName)kind, vlSubStats[kind]);

        attack += (int)(attackPercent * attack / 100);
        def += (int)(defPercent * def / 100);
        hp += (int)(hp * hpPercent / 100);
        combatPower = (int)MathF.Floor((power + 1) * ((attack + (int)((double)attack * critRate * critDmg / 10000)) * 1.6f + hp + def * 9.3f));
    }

    /// <summary>Sets the stats to what account level and ability points give.</summary>
    void SetBaseStats(GameInfo info, int levelsGained)
    {
        if (id >= info.attackBases.Length) return;   // the tables are not loaded
        attack = info.attackBases[id] + info.attackIncreasements[id] * levelsGained + info.attackIncreasementPerPoints[id] * attPoint;
        hp = info.hpBases[id] + info.hpIncreasements[id] * levelsGained + info.hpIncreasementPerPoints[id] * hpPoint;
        def = info.defBases[id] + info.defIncreasements[id] * levelsGained + info.defIncreasementPerPoints[id] * defPoint;
        critRate = info.critRateBases[id];
        critDmg = info.critDmgBases[id];
        knockBackHp = info.knockBackBases[id];
    }

    /// <summary>Adds the stats of the worn pieces. Returns what the pieces add to the factor for combat power.</summary>
    /// <param name="levelsGained">Account levels above the first. They raise only the returned value, not the stats.</param>
    float AddEquipment(PlayerInventory inventory, int levelsGained)
    {
        var factors = SheetDataManager.Instance.equipInfo;
        var power = 0f;
        for (var slot = 0; slot < listEquips.Count; slot++)
        {
            if (GetEquipment(slot, inventory) is not { } piece) continue;
            for (var kind = 0; kind < piece.valueStats.Length; kind++) Add((StatName)kind, piece.valueStats[kind]);
            piece.AddSubStat(vlSubStats);
            power += factors.cpBase[(int)piece.rank] + factors.cpPerlevel[(int)piece.rank] * levelsGained;
        }
        return power;
    }

    /// <summary>Adds the bonuses of the set with the most worn pieces, if there are enough of them.</summary>
    void AddSetBonus()
    {
        if (numOfSetEquiped < PiecesForFirstBonus) return;
        var bonuses = SheetDataManager.Instance.equipInfo.setEffects[(int)currentSetEffect].stats;
        foreach (var bonus in bonuses.Take(numOfSetEquiped >= PiecesForBothBonuses ? 2 : 1)) Add(bonus.name, bonus.value);
    }

    /// <summary>Adds a bonus to the stat, or to the percentage by which the stat is raised at the end.</summary>
    void Add(StatName stat, float value)
    {
        switch (stat)
        {
            case StatName.attack: attack += (int)value; break;
            case StatName.hp: hp += (int)value; break;
            case StatName.def: def += (int)value; break;
            case StatName.attPercent: attackPercent += value; break;
            case StatName.hpPercent: hpPercent += value; break;
            case StatName.defPercent: defPercent += value; break;
            case StatName.critratePercent: critRate += value; break;
            case StatName.critdmgPercent: critDmg += value; break;
        }
    }

    /// <summary>
    /// A copy for fights and for comparing equipment. It shares the array of skill levels with this hunter, and has no
    /// skins, free ability points or movement stats.
    /// </summary>
    /// <param name="save">The save whose level and inventory determine the stats; by default the current one.</param>
    public CharacterInfo Clone(FullSavePackage? save = null)
    {
        var copy = new CharacterInfo
        {
            id = id,
            listEquips = [.. listEquips],
            listSetHolders = [.. listSetHolders],
            currentSetEffect = currentSetEffect,
            numOfSetEquiped = numOfSetEquiped,
            defPoint = defPoint,
            hpPoint = hpPoint,
            attPoint = attPoint,
            pointInSkills = pointInSkills,
        };
        if (save != null) copy.FinalStat(save);
        else copy.FinalStat();
        return copy;
    }
}
