using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Sound;

namespace Game.Shell.Kit;

/// <summary>Turns numbered pages, starting at 1.</summary>
public sealed class PageTurner : Component
{
    int page = 1;
    int pages = int.MaxValue;   // how many there are; int.MaxValue if that is not known

    /// <summary>The button to the previous page.</summary>
    public Button back = null!;

    /// <summary>The button to the next page.</summary>
    public Button on = null!;

    public Label pageText = null!;

    /// <summary>Raised with the new page when the player turns to it.</summary>
    public event Action<int>? Changed;

    /// <summary>The visible page. Setting it does not raise <see cref="Changed"/>.</summary>
    public int Page
    {
        get => page;
        set => SetUp(value, pages);
    }

    /// <param name="pages">How many pages there are, if that is known.</param>
    public void SetUp(int page, int pages = int.MaxValue)
    {
        (this.page, this.pages) = (page, pages);
        pageText.Text = string.Format(LocalizationHandler.GetText("Challenge/PageText", "{0}"), page);
        (back.Clickable, on.Clickable) = (page > 1, page < pages);
    }

    /// <summary>Writes the page's number in the current language.</summary>
    public void Refresh() => SetUp(page, pages);

    protected override void OnCreated()
    {
        back.Clicked += () => Turn(-1);
        on.Clicked += () => Turn(1);
        SetUp(page, pages);
    }

    /// <summary>Turns to the next page (1) or the previous one (-1), and reports it.</summary>
    void Turn(int direction)
    {
        SetUp(page + direction, pages);
        SoundManager.Play("PageTurner.pageSFX");
        Changed?.Invoke(page);
    }
}
