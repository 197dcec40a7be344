namespace Engine.Physics;

// Components implement these interfaces to be told of contacts, after the bodies have moved in a step. They are told
// about the colliders on their own object and, if it has a body, about all colliders of that body. Handlers may hide,
// destroy, move and change any object; contacts follow in the next step.

/// <summary>Base of all contact hooks: implement one of those below.</summary>
public interface IContactHook;

/// <summary>Called once when a trigger and another collider begin to overlap.</summary>
public interface ITriggerEnter : IContactHook { void TriggerEnter(Collider other); }

/// <summary>Called in every later step in which they still overlap.</summary>
public interface ITriggerStay : IContactHook { void TriggerStay(Collider other); }

/// <summary>Called when they stop overlapping, or one of them is hidden, switched off or destroyed.</summary>
public interface ITriggerLeave : IContactHook { void TriggerLeave(Collider other); }

/// <summary>Called once when two solid colliders begin to touch.</summary>
public interface ICollisionEnter : IContactHook { void CollisionEnter(Collider other); }

/// <summary>Called in every later step in which they still touch.</summary>
public interface ICollisionStay : IContactHook { void CollisionStay(Collider other); }

/// <summary>Called when they stop touching.</summary>
public interface ICollisionLeave : IContactHook { void CollisionLeave(Collider other); }
