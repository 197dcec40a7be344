using Engine.Drawing;
using Engine.Skeletons;
using Engine.Storage;
using Engine.Templates;
using Engine.Text;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Sound;

namespace Game.Shell.Start;

/// <summary>Opens the game's content and saves.</summary>
public static class GameContent
{
    /// <summary>Opens the packed content. Only missing pictures are replaced by placeholders.</summary>
    public static void Open(string folder)
    {
        Palette.SetUp();
        Layers.SetUp();
        Assets.Open(Path.Combine(folder, "templates"), Path.Combine(folder, "maps"));
        SpriteLibrary.Open(Path.Combine(folder, "art"));
        TextIcons.Find = static number => SpriteLibrary.Get($"icons/signs/sprite-{number}");
        SkeletonLibrary.Open(Path.Combine(folder, "skeletons"));
        SoundCatalogue.Open(Path.Combine(folder, "sounds", "catalogue.csv"));
        SheetDataManager.PackageFile = Path.Combine(folder, GameConfigPackage.FileName);
        RemoteConfigHandler.SettingsFile = Path.Combine(folder, "settings", "remote.json");
    }

    /// <summary>Opens the folder of the player's progress and settings.</summary>
    public static void OpenSaves(string folder)
    {
        Preferences.Open(folder);
        SaveUtility.Instance = new SaveUtility(folder, Convert.FromHexString(Assets.Data<BuildSettings>(nameof(BuildSettings)).saveKey));
    }

    /// <summary>Reads templates, pictures and figures again, after they were packed while the game was running.</summary>
    public static void Reload()
    {
        Assets.Reload();
        SpriteLibrary.Reload();
        SkeletonLibrary.Reload();
    }
}
