using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Journey.Campaign.Screens;

/// <summary>The map of an episode: its levels along a winding path, from which sub-levels branch off.</summary>
[Template("MapSelectPanel")]
public sealed class CampaignMapSelectPanel : SinglePanel<CampaignMapSelectPanel>
{
    const float IconInterval = 0.05f;   // seconds from one icon to the next

    [NamesTemplate] public string iconTemplate = "";   // of a level
    public GameObject holder = null!;   // the parent of all icons
    public DropDown episodeSelectView = null!;

    /// <summary>
    /// Three paths, used in turn. The children of a path mark the levels; their children mark the sub-levels, and where the
    /// hunters stand.
    /// </summary>
    public GameObject paths = null!;

    public Image drawing = null!;   // the landscape under the path
    public GameObject hunters = null!;   // their figures, at the furthest open level

    readonly List<CampaignMapIcon> icons = [];
    CampaignLevel.ChapterInfo chapter = null!;
    GameObject path = null!;   // the path of the shown episode
    Routine showingIcons;

    /// <summary>Opens the map of an episode.</summary>
    /// <param name="episode">Counted from 0.</param>
    public void SetUp(CampaignLevel.ChapterInfo chapterInfo, int episode)
    {
        chapter = chapterInfo;
        episodeSelectView.SetSilently(episode);
        Show();
        SetUpIcon();
    }

    public override void Refresh() =>
        episodeSelectView.SetOptions(chapter.episodes.Select(static one => $"{LocalizationHandler.GetText("Chapter/Episode")} {one.episode}"));

    /// <summary>Shows the episode that was chosen in the drop-down list.</summary>
    public void OnEpisodeChanged() => SetUpIcon();

    /// <summary>Shows the chosen episode: its drawing and path, then its levels one after the other.</summary>
    void SetUpIcon()
    {
        var episode = chapter.GetEpisode(episodeSelectView.Value);
        var (first, second) = SpriteLibrary.Has($"campaign/country-{chapter.chapter}-{episode.episode}") ? (chapter.chapter, episode.episode) : (1, 1);
        drawing.Sprite = SpriteLibrary.Get($"campaign/country-{first}-{second}");
        path = paths.Child((first + second + 1) % paths.Children.Count);
        drawing.Object.Scale = new Vector2(path.Name == "Down" ? -1 : 1, 1);   // the drawing leads up
        hunters.Hide();
        showingIcons.Stop();
        showingIcons = StartRoutine(ShowIcons(episode));
    }

    /// <summary>Shows the icons of an episode one after the other, and the hunters at the furthest open level.</summary>
    IEnumerator<Wait> ShowIcons(CampaignLevel.EpisodeInfo episode)
    {
        foreach (var icon in icons) icon.Object.Hide();
        yield return Wait.Seconds(IconInterval);

        var next = 0;
        var goal = episode.levels.FindLast(IsReachable);
        if (goal != null && IsCurrent(goal)) goal = Progress.LevelToPlay;
        foreach (var level in episode.levels)
        {
            var place = path.Child(level.level - 1);
            ShowIcon(next++, level, place.Position, isMain: level == goal);
            if (IsCurrent(level)) ShowHunters(place.Find("Hunters")!.Position);
            yield return Wait.Seconds(IconInterval);
            foreach (var sub in level.subLevelInfos)
            {
                ShowIcon(next++, sub, place.Child(sub.subLevel - 1).Position, isMain: sub == goal);
                yield return Wait.Seconds(IconInterval);
            }
        }
    }

    /// <summary>Shows the icon of a level.</summary>
    /// <param name="index">The icon to use. Created if there are not so many yet.</param>
    /// <param name="isMain">The Enter key selects this level.</param>
    void ShowIcon(int index, CampaignLevel.LevelInfo level, Vector2 place, bool isMain)
    {
        if (index == icons.Count) icons.Add(Assets.Copy(iconTemplate, holder).Get<CampaignMapIcon>()!);
        var icon = icons[index];
        icon.Object.Position = place;
        // The path to a sub-level ends behind the icon of its level.
        if (level.IsSubLevel()) icon.Object.SiblingIndex = icons[index - level.subLevel].Object.SiblingIndex;
        icon.Object.Show();
        icon.SetUp(level, isMain);
        if (isMain && Selection.Current != null) Selection.Select(icon.Object);   // the keyboard continues from there
    }

    static CampaignSaveData Progress => DataManager.Instance.campaignSaveData;

    /// <summary>Whether a main level is open.</summary>
    static bool IsReachable(CampaignLevel.LevelInfo level) => Progress.IsUnlocked(level.Chapter, level.Episode, level.level, 0);

    /// <summary>Whether this is the furthest open level.</summary>
    static bool IsCurrent(CampaignLevel.LevelInfo level) => (Progress.chapter, Progress.episode, Progress.level) == (level.Chapter, level.Episode, level.level);

    void ShowHunters(Vector2 place)
    {
        hunters.Position = place;
        hunters.Show();
    }

    public void Back() => Close();
}
