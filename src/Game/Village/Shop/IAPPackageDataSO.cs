using Engine.Templates;

namespace Game.Village.Shop;

/// <summary>Products that can be bought repeatedly, only once, or for some days. Set in the asset, but not used.</summary>
public enum ProductType { Consumable, NonConsumable, Subscription }

/// <summary>The prices of the store's products in real money. Only used to log the revenue of stores that sell for it.</summary>
public sealed class IAPPackageDataSO : DataAsset
{
    public bool isAvailable = true;   // not used
    public List<IAPPackage> products = [];

    /// <summary>A product with its price in real money.</summary>
    public sealed class IAPPackage
    {
        public string id = "";   // the product id

        /// <summary>The price in dollars.</summary>
        public float price;
        public ProductType type;   // not used
    }
}
