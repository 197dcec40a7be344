using Engine;
using Game.Core.Data.Saves;

namespace Game.Core.Registry;

// From the file to a save that can be played.
partial class DataManager
{
    /// <summary>
    /// Loads the newest save that can be played, or begins a new one where there is none. Throws if files are there but
    /// none can be opened now: nothing is written then, and the player can try again.
    /// </summary>
    async Task<SaveTrouble> Open()
    {
        var unfit = new Dictionary<string, Exception>();
        while (true)
        {
            // Reading takes a while, and nobody changes the save yet: the loading screen moves on.
            var found = await Task.Run(() => SaveUtility.Instance.Find<FullSavePackage>(FullSavePackage.WasWhole, unfit.Keys));
            if (found.Record == null && unfit.Count > 0) throw new InvalidDataException("no copy of the save can be played", unfit.Values.First());

            fullSavePackage = found.Record ?? new FullSavePackage();
            try { fullSavePackage.Begin(); }
            catch (Exception error) when (found.Version != null)
            {
                Log.Error(error, $"setting up \"{found.Version}\"");
                fullSavePackage.End();
                unfit.Add(found.Version, error);
                continue;
            }

            foreach (var version in unfit.Keys) SaveUtility.Instance.SetAside(version);
            return found.Record == null && found.IsDamaged ? SaveTrouble.ProgressLost
                : found.IsDamaged || unfit.Count > 0 ? SaveTrouble.OlderCopyLoaded
                : SaveTrouble.None;
        }
    }
}
