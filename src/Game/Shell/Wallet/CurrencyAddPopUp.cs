using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;

namespace Game.Shell.Wallet;

/// <summary>Shows the change of an amount, such as "+500", beside its counter for a second.</summary>
public sealed class CurrencyAddPopUp : Component
{
    const float Quarter = MathF.PI / 2;   // the fade follows a sine up to a quarter turn
    const float Step = MathF.PI / 20;   // angle per frame: a fade takes ten frames
    const float MoveShare = 0.15f;   // part of the remaining way per frame
    const float VisibleSeconds = 1;

    public Label amountText = null!;

    Vector2? showPos;   // its place in the template, to which it moves while it appears
    FadeGroup? fade;

    FadeGroup Fade => fade ??= Get<FadeGroup>() ?? Object.Add<FadeGroup>();

    public void SetUp(int additionalAmount)
    {
        amountText.Text = (additionalAmount < 0 ? "" : "+") + GameUtility.Amount(additionalAmount);
        Open();
    }

    /// <summary>Appears with the last text, and closes by itself after a second.</summary>
    public void Open()
    {
        showPos ??= Object.Placement!.At;
        Object.Show();
        StopAllRoutines();
        StartRoutine(Opening());
    }

    /// <summary>Fades out, then calls back. The callback has to hide the object.</summary>
    public void Close(Action? onClosed)
    {
        if (!Object.Shown) return;
        StopAllRoutines();
        StartRoutine(Closing(onClosed));
    }

    public void Deactive() => Object.Hide();

    IEnumerator<Wait> Opening()
    {
        Object.Placement!.At = Vector2.Zero;
        for (var angle = 0f; angle <= Quarter; angle += Step)
        {
            Set(0.95f + MathF.Sin(angle) / 20, MathF.Sin(angle), showPos!.Value);
            yield return Wait.Frame;
        }
        Set(1, 1, showPos!.Value);
        yield return Wait.Seconds(VisibleSeconds);
        Close(Deactive);
    }

    IEnumerator<Wait> Closing(Action? onClosed)
    {
        for (var angle = 0f; angle <= Quarter; angle += Step)
        {
            Set(1 - MathF.Sin(angle) / 20, 1 - MathF.Sin(angle), Vector2.Zero);
            yield return Wait.Frame;
        }
        onClosed?.Invoke();
    }

    void Set(float scale, float alpha, Vector2 goal)
    {
        Object.Scale = new Vector2(scale);
        Object.Placement!.At = Vector2.Lerp(Object.Placement.At, goal, MoveShare);
        Fade.alpha = alpha;
    }
}
