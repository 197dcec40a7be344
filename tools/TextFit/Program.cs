using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Panels;
using Game.Village.Gallery;

// Opens every screen of the popup gallery in each language and lists the texts that do not fit:
// dotnet run -c Release --project tools/TextFit [LANGUAGE...]
const float Seconds = 1;   // until a screen has opened
const float Tolerance = 3;   // canvas units

foreach (var language in args) Arguments.OneOf(Enum.GetNames<LanguageKey>(), language);
using var game = new HeadlessGame();
game.OpenPopups();
game.Run(0.5);

var found = new SortedSet<string>(StringComparer.Ordinal);
foreach (var language in Enum.GetValues<LanguageKey>().Where(language => args.Length == 0 || args.Contains(language.ToString())))
{
    LocalizationHandler.ChangeLanguage(language);
    foreach (var (name, open) in PopupGallery.Samples)
    {
        open();
        game.Run(Seconds);
        foreach (var panel in PanelManager.Instance!.Panels.Where(static panel => panel.IsOpen).ToArray())
        {
            foreach (var label in panel.Object.AllBelow<Label>())
                if (Excess(label) is { } excess) found.Add($"{name}: {PathOf(label.Object, panel.Object)}: {language} {excess}: {label.Text}");
            panel.Deactive();
        }
        game.Run(0.05);
    }
}
foreach (var line in found) Console.WriteLine(line);
Console.WriteLine(found.Count == 0 ? "all texts fit" : $"{found.Count} texts do not fit");
return found.Count == 0 ? 0 : 1;

// By how much a text exceeds its own area, or the image behind it; null if it fits.
static string? Excess(Label label)
{
    if (label.Text.Length == 0 || !label.Object.IsActive) return null;
    var (text, place) = (label.TextSize, ((Rect)label.Object.Placement!).Size);
    if (text.X > place.X + Tolerance) return $"{text.X - place.X:0} too wide";
    if (label.Wraps && text.Y > place.Y + Tolerance) return $"{text.Y - place.Y:0} too high";

    for (var image = label.Object; image is not null && image.Get<ClipWindow>() is null; image = image.Parent)   // texts in a clipping window may be cut off
        if (image.Get<Image>() is not null && image.Placement is Rect area)
        {
            var (left, right) = (Local(0).X, Local(1).X);
            var over = MathF.Max(area.Min.X - left, right - (area.Min.X + area.Size.X));
            return over > Tolerance && over < text.X ? $"{over:0} beyond the image behind it" : null;

            System.Numerics.Vector2 Local(float side)
            {
                var room = (Rect)label.Object.Placement!;
                var middle = label.Align is Dock.Left ? room.Min.X + text.X / 2
                    : label.Align is Dock.Right ? room.Min.X + room.Size.X - text.X / 2
                    : room.Centre.X;
                return image.ToLocal(label.Object.ToWorld(new System.Numerics.Vector2(middle + (side - 0.5f) * text.X, room.Centre.Y)));
            }
        }
    return null;
}

static string PathOf(GameObject element, GameObject root) =>
    element == root || element.Parent is null ? element.Name : PathOf(element.Parent, root) + "/" + element.Name;
