using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>
/// A button for free wishes. Shows how many are left, or the time until the next one. Disabled if none is left, and during the
/// lessons.
/// </summary>
public sealed class FreeWishButton : Component
{
    /// <summary>Says "Free wish", or "Free in" above the remaining time.</summary>
    public Label title = null!;

    /// <summary>How many free wishes are left, "1/3", or the time until the next one.</summary>
    public Label note = null!;

    /// <summary>Shown while a free wish can be made.</summary>
    public GameObject notice = null!;

    static bool IsLesson => DataManager.Instance.userSaveData.Lesson != VillageLesson.Over;

    /// <param name="left">How many free wishes are left.</param>
    /// <param name="total">How many there are each time they are renewed.</param>
    /// <param name="refresh">Called at <paramref name="next"/>, when new free wishes are available.</param>
    public void SetUp(int left, int total, DateTime next, Action refresh)
    {
        var canTake = left > 0 && !IsLesson;
        Get<TagLook>()!.Kind = TagKind.Jade;
        Get<Button>()!.Clickable = Get<Button>()!.IsMain = notice.Shown = canTake;
        title.Text = LocalizationHandler.GetText(left > 0 ? "GachaPanel/Free" : "Gacha/FreeInText").TrimEnd();
        title.color = note.color = canTake ? Palette.On(TagKind.Jade) : Palette.Paper;
        var clock = note.Get<Countdown>()!;
        if (left > 0)
        {
            clock.Stop();
            note.Text = $"{left}/{total}";
        }
        else clock.Until(next, () =>
        {
            SoundManager.Play("GachaPanel.bellSFX");
            refresh();
        });
    }

    /// <summary>
    /// Called when the disabled button is pressed: the remaining time shakes. During the lessons, a message appears instead.
    /// </summary>
    public void Shake()
    {
        if (IsLesson)
        {
            Owner<GachaPanel>()!.SayAfterLessons();
            return;
        }
        SoundManager.Instance?.PlaySFX(SFX.wrong, 0.5f);
        note.Get<AnimationController>()!.Play("Shake");
    }
}
