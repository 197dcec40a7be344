namespace Game.Core.Data.Items;

/// <summary>One stat line of an item: what it raises and by how much.</summary>
public sealed class Stat
{
    public StatName name;
    public int value;
    public bool isActive;

    public Stat() { }

    public Stat(StatName name, int value, bool isActive) => (this.name, this.value, this.isActive) = (name, value, isActive);

    public Stat Clone() => new(name, value, isActive);

    public bool CompareTo(Stat other) => (name, value, isActive) == (other.name, other.value, other.isActive);

    public static string StatNameToString(Stat stat) => stat.name switch
    {
        StatName.attack => $"Atk: +{stat.value}",
        StatName.hp => $"Hp: +{stat.value}",
        StatName.def => $"Def: +{stat.value}",
        StatName.attPercent => $"Atk: +{stat.value}%",
        StatName.hpPercent => $"Hp: +{stat.value}%",
        StatName.defPercent => $"Def: +{stat.value}%",
        StatName.critratePercent => $"Cr: +{stat.value}%",
        StatName.critdmgPercent => $"CrD: +{stat.value}%",
        _ => "",
    };
}
