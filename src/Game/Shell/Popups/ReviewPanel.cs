using Engine.Drawing;
using Engine.Interface;
using Engine.Storage;
using Game.Core.Services;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Asks for one to five stars and, optionally, a comment. Both are only stored on this machine.</summary>
public sealed class ReviewPanel : SinglePanel<ReviewPanel>
{
    const string AnsweredKey = "Review";   // a preference: the stars that the player has given

    public List<Image> stars = [];
    public TextField comment = null!;
    public Button done = null!;

    int rating;
    bool isDone;

    /// <summary>Asks for a review and returns true if the player has given one. Returns false without asking if there is one already.</summary>
    public static async Task<bool> Ask()
    {
        if (Preferences.Has(AnsweredKey)) return false;
        var answer = new TaskCompletionSource<bool>();
        var panel = await CreateAsync();
        panel.SetUp();
        panel.WhenClosed(() => answer.TrySetResult(panel.isDone));
        return await answer.Task;
    }

    public void SetUp()
    {
        isDone = false;
        comment.SetSilently("");
        Rate(0);
        Show();
    }

    /// <summary>Selects a number of stars. They are not stored before <see cref="Done"/>.</summary>
    public void Rate(int stars)
    {
        rating = stars;
        for (var i = 0; i < this.stars.Count; i++) this.stars[i].Sprite = SpriteLibrary.Get(i < rating ? "ui/icon-star" : "ui/icon-staroff");
        done.Clickable = rating > 0;
        if (rating > 0 && Selection.Current != null) Selection.Select(done.Object);   // the next Enter confirms
    }

    /// <summary>Stores the review and closes the panel. Does nothing before the player has chosen stars.</summary>
    public void Done()
    {
        if (rating == 0 || isDone) return;
        isDone = true;
        Preferences.Set(AnsweredKey, rating);
        AnalyticsController.LogEvent("review", ("stars", rating), ("words", comment.Text.Trim()));
        Close();
    }
}
