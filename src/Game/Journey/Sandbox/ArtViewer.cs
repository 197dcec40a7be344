using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Maps;
using Game.Shell.Popups;

namespace Game.Journey.Sandbox;

/// <summary>Shows art in the sandbox: T changes the theme, G shows the next figure, H plays its next clip, P opens a popup.</summary>
public sealed class ArtViewer : Component, IFrame
{
    static readonly string[] themes = ["forest", "village", "marsh", "castle", "mine", "snow", "tower"];

    public WorldText label = null!;   // names the figure and its clip

    SkeletonRenderer? figure;
    int theme, figureIndex, clip;   // indices of what is shown

    /// <summary>One frame: does what the pressed keys ask for.</summary>
    public void Frame()
    {
        if (Devices.WentDown(Key.T)) ShowTheme(themes[++theme % themes.Length]);
        if (Devices.WentDown(Key.G)) ShowFigure(+1);
        if (Devices.WentDown(Key.H) && figure != null) Play(+1);
        if (Devices.WentDown(Key.P)) MessagePanel.Create(static panel => panel.SetUp("A sheet on threads."));
    }

    /// <summary>Replaces the map by one with another theme.</summary>
    static void ShowTheme(string theme)
    {
        World.Find("Map")?.Destroy();
        var map = Assets.CopyHidden(Assets.Template("SandboxMap"));
        map.Name = "Map";
        map.Get<StageTheme>()!.theme = theme;
        if (theme != themes[0]) map.Find("Decorations")!.Hide();   // they belong to the forest
        map.Show();
        CameraController.Instance?.SetUp(map.Find("Camera/Bounds")!.Get<Collider>());
    }

    /// <summary>Replaces the figure by the one that many places further in the list, and plays its first clip.</summary>
    void ShowFigure(int step)
    {
        var names = SkeletonLibrary.Names.Order().ToArray();
        figureIndex = (figureIndex + step + names.Length) % names.Length;
        figure?.Object.Destroy();
        var x = PlayerController.Instance!.Object.Position.X + 4;
        figure = new GameObject(names[figureIndex], Object).Add(new SkeletonRenderer { figure = names[figureIndex], order = 20 });
        figure.Object.Position = new Vector2(x, -3.5f);
        clip = 0;
        Play(0);
    }

    /// <summary>Plays the figure's next clip in a loop, or the same one again if the step is 0.</summary>
    void Play(int step)
    {
        var clips = SkeletonLibrary.Get(figure!.figure).ClipNames.ToArray();
        if (clips.Length == 0) return;
        clip = (clip + step) % clips.Length;
        figure.Animation.Set(clips[clip], loop: true);
        label.SetText($"{figure.figure}: {clips[clip]}");
        label.Object.Position = figure.Object.Position + new Vector2(0, 5);
    }
}
