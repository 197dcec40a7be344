using Engine.Time;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Asks whether to accept a side quest. The back key declines.</summary>
public sealed class SideQuestConfirmPanel : SinglePanel<SideQuestConfirmPanel>
{
    const double MinShownSeconds = 0.35;   // seconds until the back key answers: it may still have been pressed to skip the talk before

    public LocalizationTextUI questText = null!, rewardText = null!;

    Action<bool>? onAction;

    /// <summary>Shows the question and returns the player's answer.</summary>
    /// <param name="questId">The text key of the request.</param>
    /// <param name="questReward">The text key of its reward.</param>
    public static async Task<bool> Ask(string questId, string questReward)
    {
        var answer = new TaskCompletionSource<bool>();
        (await CreateAsync()).SetUp(questId, questReward, answer.SetResult);
        return await answer.Task;
    }

    public void SetUp(string questId, string questReward, Action<bool> onAction)
    {
        this.onAction = onAction;
        questText.textID = questId;
        rewardText.textID = questReward;
        Show();
    }

    public void Accept()
    {
        SoundManager.Play("SideQuestConfirmPanel.acceptSFX");
        Answer(ref onAction, true);
    }

    public void Decline() => Answer(ref onAction, false);

    /// <summary>Declines, unless the press was meant for the dialogue before.</summary>
    public override void OnBack()
    {
        if (Clock.RealNow >= ShownAt + MinShownSeconds) Decline();
    }
}
