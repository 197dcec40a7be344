/*
 * Checks two sides of a figure with the help of PaperArm: how a slot keeps its weapon, and how
 * mistakes in the source files are reported. The tests for mistakes overwrite one file of the
 * otherwise correct arm, pack it and look at the problems returned, without opening the figure.
 */
using Engine.Skeletons;

namespace Game.Tests.Skeletons;

public class FigureTests
{
    [Fact]
    public void Weapon_stays_in_its_slot_and_is_hidden_by_clips_that_put_it_away()
    {
        using var paper = new PaperArm();
        var figure = paper.Open();
        var blade = figure.FindSlot("blade")!;
        Assert.Equal(Skeleton.PlainSkin, blade.Attachment);

        blade.Attachment = "00000100";
        // The name joins "06" from the figure's skin line with the folder 0402 among the outfits.
        figure.SetSkin("060402");
        figure.Update(0);
        Assert.Equal("00000100", blade.Attachment);

        figure.Animation.Set("away");
        // Setting a clip is not enough: an update, even by no time, applies its first keys to the
        // slots.
        figure.Update(0);
        Assert.Null(blade.Attachment);

        figure.Animation.Set("swing");
        figure.Update(0);
        // The slot remembers the chosen weapon while a clip hides it. Coming back with the plain
        // one would lose the player's choice.
        Assert.Equal("00000100", blade.Attachment);
        Assert.Null(figure.FindSlot("hat"));
    }

    [Theory]
    [InlineData("clip strike 0.5\n  event 0.6 attack_tracking hit", 2, "outside of clip")]
    [InlineData("clip strike 0.5\n  key 0 elbow 5", 2, "joint \"elbow\"")]
    [InlineData("clip strike 0.5\n  curve upper 0:1 0.2:1,5", 2, "\"1,5\" is not a number")]
    [InlineData("clip strike 0.5\n  key 0 upper 1\n\n  key 0.1 slowly upper 5", 4, "\"slowly\"")]
    [InlineData("clip strike 0.5\nclip other = strke", 2, "no clip \"strke\"")]
    [InlineData("", 1, "there is no clip in this file")]
    public void Mistake_in_a_clip_is_reported_with_its_line(string clips, int line, string reason)
    {
        using var paper = new PaperArm();
        paper.Write("skeletons/clips/arm.txt", clips);

        var problem = Assert.Single(paper.Pack());
        Assert.StartsWith($"content/skeletons/clips/arm.txt({line}): error: ", problem);
        Assert.Contains(reason, problem);
    }

    [Theory]
    [InlineData("drawing leg", "no drawing \"leg\"")]
    [InlineData("drawing arm\nclips leg\nclips arm", "no file of clips \"leg\"")]
    [InlineData("drawing arm\nclips arm\nclips arm kick*", "no clip \"kick*\"")]
    [InlineData("drawing arm\nclips arm\nslot hat hat", "no sheet \"hat\"")]
    public void Mistake_in_a_figure_is_reported_with_its_file(string figure, string reason)
    {
        using var paper = new PaperArm();
        paper.Write("skeletons/figures/arm.txt", figure);

        // Looks for one fitting problem among possibly several, as a mistake in the figure may
        // bring others with it.
        Assert.Contains(paper.Pack(), problem => problem.StartsWith("content/skeletons/figures/arm.txt", StringComparison.Ordinal) && problem.Contains(reason));
    }
}
