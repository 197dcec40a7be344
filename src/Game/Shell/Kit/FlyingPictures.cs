using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Shell.Sound;
using Game.Shell.Widgets;

namespace Game.Shell.Kit;

/// <summary>
/// Small pictures that fly from one element to another, above every panel: coins to a counter, experience to a bar. This is
/// only an animation; it grants nothing.
/// <code>FlyingPictures.Send(SpriteLibrary.Get("ui/icon-exp"), from: row, to: bar, onArrived: () => bar.SetValueTween(7, 10));</code>
/// </summary>
public sealed class FlyingPictures : Component, IFrame
{
    /// <summary>One of the flying pictures.</summary>
    sealed class Piece
    {
        public Image Picture = null!;
        public GameObject Body = null!;
        public GameObject? To;
        public Vector2 From;   // where it starts, on the canvas
        public Vector2 Side;   // where it spreads to first, relative to the start
        public float Age;   // seconds since its start; below 0 while it waits
        public float Spin;   // rotation at the start, 1 for 40 degrees; it ends upright
        public Action? OnArrived;   // null for all but the first picture
    }

    const int CanvasOrder = 50;   // above all panels
    const int MostPictures = 8;   // in one flight
    const float FlightSeconds = 0.75f;
    const float SecondsBetweenPictures = 0.045f;
    const float SpreadShare = 0.35f;   // part of the flight in which the pictures spread out, from 0 to 1
    const float PictureSize = 60;   // canvas units
    const float SpreadDistance = 110;   // how far the pictures spread out at first, in canvas units

    static FlyingPictures? instance;

    readonly List<Piece> pieces = [];
    readonly Stack<Piece> spare = new();   // hidden, for the next flights
    Canvas canvas = null!;

    /// <summary>The object that moves the pictures. Created on first use.</summary>
    static FlyingPictures Current
    {
        get
        {
            if (instance is { } open) return open;
            var root = new GameObject("FlyingPictures");
            var canvas = root.Add(new Canvas { order = CanvasOrder });
            return instance = root.Add(new FlyingPictures { canvas = canvas });
        }
    }

    /// <summary>Lets copies of a picture fly from one element to another: as many as the count, but at most eight.</summary>
    /// <param name="onArrived">Called once, to update a number or bar: when the first picture arrives, or at once if one of the elements is hidden.</param>
    public static void Send(Sprite picture, GameObject from, GameObject to, int count = 6, Action? onArrived = null)
    {
        if (from.Placement is not Rect start || !from.IsActive || !to.IsActive)
        {
            onArrived?.Invoke();
            return;
        }
        var layer = Current;
        var at = Tooltips.OnCanvas(layer.canvas, start, start.Centre);
        for (var i = 0; i < Math.Clamp(count, 1, MostPictures); i++) layer.Add(picture, at, to, -i * SecondsBetweenPictures, i == 0 ? onArrived : null);
    }

    /// <summary>Lets a reward fly to its counter. Does nothing if no counter is visible.</summary>
    public static void Send(RewardPackage line, GameObject from)
    {
        if (FlightTarget.For(line.item) is not { } target || line.item.ToIcon() is not { } icon) return;
        Send(SpriteLibrary.Get(icon), from, target.Object, line.amount, CurrencyKind.ById(line.item.GetId()) == CurrencyKind.Coin ? PlayCoinSound : null);
    }

    static void PlayCoinSound() => SoundManager.Instance?.PlaySFX(SoundManager.Instance.soundPrefab.GetCoinClip(), 1);

    /// <summary>Starts one picture.</summary>
    /// <param name="age">Seconds since the start of the flight. Below 0 the picture still waits.</param>
    void Add(Sprite picture, Vector2 from, GameObject to, float age, Action? onArrived)
    {
        if (!spare.TryPop(out var piece))
        {
            var body = new GameObject("Piece", Object, shown: false);
            body.Add<Rect>().Size = new Vector2(PictureSize);
            piece = new Piece { Body = body, Picture = body.Add<Image>() };
        }
        piece.Picture.Sprite = picture;
        (piece.From, piece.To, piece.Age, piece.OnArrived) = (from, to, age, onArrived);
        (piece.Side, piece.Spin) = (Dice.InDisc() * SpreadDistance + new Vector2(0, SpreadDistance / 3), Dice.Range(-0.6f, 0.6f));
        piece.Body.Placement!.At = from;
        pieces.Add(piece);
    }

    public void Frame()
    {
        for (var i = pieces.Count - 1; i >= 0; i--)
        {
            var piece = pieces[i];
            piece.Age += Clock.RealFrameSeconds;
            if (piece.Age < 0) continue;
            if (piece.To is { IsActive: true } && piece.Age < FlightSeconds) Move(piece, piece.Age / FlightSeconds);
            else
            {
                pieces.RemoveAt(i);
                Arrive(piece);
            }
        }
    }

    /// <summary>Moves a picture to where it is after a part of its flight, from 0 to 1.</summary>
    void Move(Piece piece, float t)
    {
        var goal = (Rect)piece.To!.Placement!;
        var outside = piece.From + piece.Side * Ease(Math.Min(1, t / SpreadShare));
        var approach = Math.Max(0, (t - SpreadShare / 2) / (1 - SpreadShare / 2));
        piece.Body.Show();
        piece.Body.Placement!.At = Vector2.Lerp(outside, Tooltips.OnCanvas(canvas, goal, goal.Centre), approach * approach * approach);
        piece.Body.Scale = new Vector2(0.4f + 0.6f * Ease(Math.Min(1, t / SpreadShare)) - 0.35f * approach * approach);
        piece.Body.Rotation = piece.Spin * (1 - approach) * 40;
    }

    /// <summary>Eases a progress from 0 to 1: fast at first, then slower.</summary>
    static float Ease(float t) => 1 - (1 - t) * (1 - t);

    /// <summary>Hides the picture and makes its target pulse. The first picture also plays a sound and calls back.</summary>
    void Arrive(Piece piece)
    {
        piece.Body.Hide();
        spare.Push(piece);
        if (piece.To is { IsActive: true } goal) (goal.Get<UIButtonAnimation>() ?? goal.Add<UIButtonAnimation>()).Pulse();

        var call = piece.OnArrived;
        (piece.OnArrived, piece.To) = (null, null);
        if (call == null) return;
        SoundManager.Play("CurrencyElement.countSFX");
        call();
    }
}
