using Engine.Templates;

namespace Game.Village.Shop;

public enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>The products for real money.</summary>
public sealed class IAPPackageDataSO : DataAsset
{
    public bool isAvailable = true;   // not used
    public List<IAPPackage> products = [];

    public sealed class IAPPackage
    {
        public string id = "";

        /// <summary>The price in dollars.</summary>
        public float price;
        public ProductType type;
    }
}
