using Engine.Objects;

namespace Engine.Skeletons;

/// <summary>
/// Attaches child objects to the figure's markers of the same name: "bowTrans" follows the bow, its up axis along the
/// marker's. Their places are up to date when an animation raises an event.
/// </summary>
public sealed class SkeletonPoints : Component
{
    readonly List<(GameObject Child, int Marker)> followers = [];
    SkeletonRenderer? figure;
    SkeletonData? known;
    int childCount;

    protected internal override void OnCreated()
    {
        figure = Object.Get<SkeletonRenderer>();
        if (figure is null)
        {
            Log.Error($"{this}: there is no figure on this object");
            return;
        }
        figure.BonesMoved += Follow;
        Follow();
    }

    protected internal override void OnDestroyed()
    {
        if (figure is not null) figure.BonesMoved -= Follow;
    }

    void Follow()
    {
        if (known != figure!.Skeleton.Data || childCount != Object.Children.Count) FindFollowers();

        var toObject = figure.ToObject;
        foreach (var (child, marker) in followers)
        {
            var place = figure.Skeleton.PlaceOf(marker) * toObject;
            child.LocalPosition = place.Translation;
            child.Rotation = float.RadiansToDegrees(MathF.Atan2(-place.M21, place.M22));
        }
    }

    void FindFollowers()
    {
        known = figure!.Skeleton.Data;
        childCount = Object.Children.Count;
        followers.Clear();
        foreach (var child in Object.Children)
            if (known.FindMarker(child.Name) is >= 0 and var marker) followers.Add((child, marker));
    }
}
