/*
 * Starts the trial level of a skin from the village, checks that the hunter wears the skin there,
 * and leaves again to see that the save still names the hunter's own skin.
 */
using Engine.Input;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Village.DressingRoom.Skins;
using Game.Village.Home;

namespace Game.Tests.Village.DressingRoom;

public sealed class SkinTrialTests
{
    [Fact]
    public void Skin_on_trial_is_worn_only_in_its_level()
    {
        using var village = new PlayedGame();
        var own = DataManager.Instance.cis.listCharacter[0].GetSkinID();
        TrialSkinMapController.StartTrialSkin("0402");
        Assert.True(village.RunUntil(static () => TrialGameUI.Instance is { Object.IsActive: true }, 20));
        village.Run(2);
        // Hidden figures count as well, so this proves only that one of the player's figures has
        // the skin.
        Assert.Contains("06000402", PlayerController.Instance!.Object.AllBelow<SkeletonRenderer>(includeHidden: true).Select(static figure => figure.skin));
        Assert.False(PlayedGame.All<DungeonGateCheckPoint>()[0].IsOpen);   // it would lead nowhere
        // Leaving takes several presses, and loading the village then gets its own time limit.
        for (var press = 0; press < 3; press++) village.Tap(Key.Escape);
        Assert.True(village.RunUntil(static () => HomeController.Instance is { Object.IsActive: true }, 20));
        Assert.Equal(own, DataManager.Instance.cis.listCharacter[0].GetSkinID());
    }
}
