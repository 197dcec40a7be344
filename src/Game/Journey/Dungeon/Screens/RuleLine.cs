/*
 * Fills one row of the pause menu's rule list: the rule's id picks the icon, and id and strength
 * together give the text.
 */
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Journey.Dungeon.Rules;

namespace Game.Journey.Dungeon.Screens;

/// <summary>A line that describes a rule.</summary>
public sealed class RuleLine : Component
{
    public Image icon = null!;
    public Label text = null!;

    public void SetUp(int id, int strength)
    {
        icon.Sprite = SpriteLibrary.Get($"icons/challenges/{id}");
        text.Text = DungeonChallengeDataSO.Describe(id, strength);
    }
}
