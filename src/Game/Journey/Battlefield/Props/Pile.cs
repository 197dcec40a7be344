using Engine.Drawing;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;

namespace Game.Journey.Battlefield.Props;

/// <summary>A pile that loses one piece with every hit.</summary>
public sealed class Pile : DestroyableObject
{
    /// <summary>Pieces of the drawing in the order in which they are removed; the last one breaks with the pile.</summary>
    public List<string> pieces = [];

    int removed;   // number of pieces that are gone

    protected override void OnCreated()
    {
        base.OnCreated();
        hitToDestroy = pieces.Count;
    }

    /// <summary>Also removes a piece of the drawing.</summary>
    public override void OnHit()
    {
        if (!isDestroy && removed < pieces.Count - 1)
        {
            var look = Get<PropRenderer>()!;
            EffectManager.Instance?.Get(EffectName.Splinters).Active(Object.ToWorld(look.PlaceOf(pieces[removed])));
            look.Show(pieces[removed++], false);
        }
        base.OnHit();
    }
}
