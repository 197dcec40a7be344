namespace Engine.Physics;

// A component is told what its colliders meet by these interfaces, after the bodies have moved in a step. It is told
// about the colliders on its own object, and if the object has a body, about all colliders of that body.
// Handlers may hide, destroy, move and change whatever they like: what follows from it comes at the next step.

/// <summary>What all contact hooks have in common; implement one of those below.</summary>
public interface IContactHook;

/// <summary>A trigger and another collider have begun to overlap: once per pair.</summary>
public interface ITriggerEnter : IContactHook { void TriggerEnter(Collider other); }

/// <summary>They still overlap: every step after the first.</summary>
public interface ITriggerStay : IContactHook { void TriggerStay(Collider other); }

/// <summary>They no longer overlap, or one of them was hidden, switched off or destroyed.</summary>
public interface ITriggerLeave : IContactHook { void TriggerLeave(Collider other); }

/// <summary>Two solid colliders have begun to touch: once per pair.</summary>
public interface ICollisionEnter : IContactHook { void CollisionEnter(Collider other); }

/// <summary>They still touch: every step after the first.</summary>
public interface ICollisionStay : IContactHook { void CollisionStay(Collider other); }

/// <summary>They no longer touch.</summary>
public interface ICollisionLeave : IContactHook { void CollisionLeave(Collider other); }
