using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>The drawings of some sheets, looked up when first needed. A sheet without a name draws nothing.</summary>
sealed class SpriteSet(string name, string?[] sprites)
{
    readonly Sprite?[] found = new Sprite?[sprites.Length];
    bool isLoaded;

    public string Name { get; } = name;
    public string?[] SpriteNames => sprites;

    public ReadOnlySpan<Sprite?> Sprites
    {
        get
        {
            if (isLoaded) return found;
            for (var i = 0; i < sprites.Length; i++) found[i] = sprites[i] is { } sprite ? SpriteLibrary.Get(sprite) : null;
            isLoaded = true;
            return found;
        }
    }
}
