using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Shell.Widgets;

/// <summary>The player's name, level, experience and hunter rank. Updates while it is visible.</summary>
public sealed class UserProfilePanel : Component
{
    const float Quarter = MathF.PI / 2;   // the fade follows a sine up to a quarter turn
    const float Step = MathF.PI / 30;   // angle per frame: a fade takes 15 frames
    const float SecondsBeforeFade = 0.2f;

    public Label userNameText = null!, userLevelText = null!, userExpText = null!;
    public Image expBar = null!;
    public Image? rankSign;
    public Label? rankNameText;

    FadeGroup? fade;

    /// <summary>A fade of its own: a popup around the profile also fades it in, but sooner.</summary>
    FadeGroup Fade => fade ??= Object.Add<FadeGroup>();

    protected override void OnEnabled()
    {
        if (DataManager.Instance is not { isInit: true } data) return;
        SetUp(data.userSaveData);
        data.userSaveData.onUpdated -= SetUp;
        data.userSaveData.onUpdated += SetUp;
        LocalizationHandler.onLanguageChanged -= OnLanguageChanged;
        LocalizationHandler.onLanguageChanged += OnLanguageChanged;
        StopAllRoutines();
        StartRoutine(Move(1));
    }

    protected override void OnDisabled()
    {
        if (DataManager.Instance is { isInit: true } data) data.userSaveData.onUpdated -= SetUp;
        LocalizationHandler.onLanguageChanged -= OnLanguageChanged;
    }

    void OnLanguageChanged(LanguageKey language) => SetUp(DataManager.Instance.userSaveData);

    public void SetUp(UserData userData)
    {
        userNameText.Text = userData.userName is { Length: > 0 } name ? name : LocalizationHandler.GetText("UserProfilePanel/DefaultName");
        userLevelText.Text = GameUtility.Level(userData.level);
        if (userData.level < UserData.HighestLevel)
        {
            var needed = UserData.GetRequireExp(userData.level);
            userExpText.Text = $"{GameUtility.Amount(userData.exp)}/{GameUtility.Amount(needed)}";
            expBar.Fill = (float)userData.exp / needed;
        }
        else (userExpText.Text, expBar.Fill) = (LocalizationHandler.GetText("UserProfilePanel/Maximum", "MAXED OUT"), 0);

        rankSign?.Sprite = DiduzaRankSO.Medal(userData.GetRank());
        rankNameText?.Text = SheetDataManager.Instance.rankCollection.Get(userData.GetRank()).Title;
    }

    /// <summary>Called by a click. Opens the player's profile.</summary>
    public void OnSelect() => Door.Parse("Profile").Open();

    /// <summary>Fades out, for when the panel around it closes. Does not hide the object.</summary>
    public void Hide()
    {
        if (!Object.IsActive) return;
        StopAllRoutines();
        StartRoutine(Move(-1));
    }

    /// <summary>Fades in and grows (1), or fades out and shrinks (-1).</summary>
    IEnumerator<Wait> Move(int direction)
    {
        Fade.alpha = direction > 0 ? 0 : 1;
        yield return Wait.Seconds(SecondsBeforeFade);
        for (var angle = 0f; angle < Quarter; angle += Step)
        {
            var sine = MathF.Sin(angle);
            Object.Scale = new Vector2(direction > 0 ? 0.95f + 0.05f * sine : 1 - 0.05f * sine);
            Fade.alpha = direction > 0 ? sine : 1 - sine;
            yield return Wait.Frame;
        }
        Fade.alpha = direction > 0 ? 1 : 0;
    }
}
