namespace Engine.Templates;

/// <summary>Base class of configuration data: a plain object, written as a template whose root element names the class.</summary>
public abstract class DataAsset
{
    /// <summary>Returns a copy with the same field values. Lists are shared with the original.</summary>
    public T Copy<T>() where T : DataAsset => (T)MemberwiseClone();
}
