using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Village.Shop;

/// <summary>A lantern that marks a level in a row of rewards. It is lit once the player has reached the level.</summary>
public sealed class LevelLantern : Component
{
    public Image lantern = null!;
    public Label number = null!;

    /// <param name="isPrize">The level has a special reward: draws a more splendid lantern.</param>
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
