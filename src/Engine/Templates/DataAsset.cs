namespace Engine.Templates;

/// <summary>Base of configuration assets: plain objects with authored fields, written as templates whose root names the class.</summary>
public abstract class DataAsset
{
    /// <summary>A copy with the same field values; lists are shared with the original.</summary>
    public T Copy<T>() where T : DataAsset => (T)MemberwiseClone();
}
