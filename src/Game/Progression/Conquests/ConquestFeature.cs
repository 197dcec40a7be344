/*
 * Registers two ways to the conquest panel, its door and a sample, both passing SetUp as the
 * callback.
 */
using Game.Shell.Features;

namespace Game.Progression.Conquests;

sealed class ConquestFeature : Feature
{
    protected internal override void Register()
    {
        Opens(Door.Conquest, static () => ConquestPanel.Create(static panel => panel.SetUp()));
        Sample("Conquest", static () => ConquestPanel.Create(static panel => panel.SetUp()));
    }
}
