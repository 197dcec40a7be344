using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Village.Shop;

/// <summary>A level's lantern on the cord: lit once the level is reached.</summary>
public sealed class LevelLantern : Component
{
    public Image lantern = null!;
    public Label number = null!;

    /// <param name="isPrize">Something special hangs below it.</param>
    public void SetUp(int level, bool isLit, bool isPrize = false)
    {
        number.Text = level.ToString();
        lantern.Sprite = SpriteLibrary.Get((isPrize, isLit) switch
        {
            (false, false) => "shop/lantern-off",
            (false, true) => "shop/lantern-lit",
            (true, false) => "shop/lantern-prize-off",
            (true, true) => "shop/lantern-prize",
        });
    }
}
