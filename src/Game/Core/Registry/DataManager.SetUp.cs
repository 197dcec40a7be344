using Engine;
using Game.Core.Data.Saves;

namespace Game.Core.Registry;

// Loading the save at the start of the game.
partial class DataManager
{
    /// <summary>
    /// Loads the newest copy of the save that can be used, or creates a new save if there are no copies. Throws if there are
    /// copies but none can be used now: then nothing is written, and the player can try again. Returns what to tell the player.
    /// </summary>
    async Task<SaveTrouble> Open()
    {
        var unusable = new Dictionary<string, Exception>();
        while (true)
        {
            // In the background, so that the loading screen keeps moving. Nothing uses the save yet.
            var found = await Task.Run(() => SaveUtility.Instance.Find<FullSavePackage>(FullSavePackage.WasIntact, unusable.Keys));
            if (found.Record == null && unusable.Count > 0) throw new InvalidDataException("no copy of the save can be used", unusable.Values.First());

            fullSavePackage = found.Record ?? new FullSavePackage();
            try { fullSavePackage.Begin(); }
            catch (Exception error) when (found.Version != null)
            {
                Log.Error(error, $"setting up \"{found.Version}\"");
                fullSavePackage.End();
                unusable.Add(found.Version, error);
                continue;
            }

            foreach (var version in unusable.Keys) SaveUtility.Instance.SetAside(version);
            return found.Record == null && found.IsDamaged ? SaveTrouble.ProgressLost
                : found.IsDamaged || unusable.Count > 0 ? SaveTrouble.OlderCopyLoaded
                : SaveTrouble.None;
        }
    }
}
