using Game.Data.Saves;

namespace Game.Shop;

/// <summary>The two growth funds with a free, a paid and a VIP pack each; a pack's place is fund x 3 + track.</summary>
public sealed class GrowPackGroupData : ISavePart
{
    const int Tiers = 11;

    public GrowPackData[]? packs;

    void ISavePart.Begin()
    {
        if (packs is not { Length: > 0 }) Init();
    }

    /// <summary>Six packs without a claim; only the first is open.</summary>
    public void Init() => packs =
    [
        new("growth_fund_1_free", true, Tiers), new("growth_fund_1", false, Tiers), new("growth_fund_1_vip", false, Tiers),
        new("growth_fund_2_free", false, Tiers), new("growth_fund_2", false, Tiers), new("growth_fund_2_vip", false, Tiers),
    ];
}

public sealed class GrowPackData
{
    public string id = "";
    public bool isUnlocked;
    public bool[] tierClaimState = [];

    public GrowPackData() { }
    public GrowPackData(string id, bool isUnlocked, int tiers) => (this.id, this.isUnlocked, tierClaimState) = (id, isUnlocked, new bool[tiers]);
}
