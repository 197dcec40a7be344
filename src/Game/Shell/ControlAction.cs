namespace Game.Shell;

/// <summary>
/// The hunters' actions that have a button on the touch screen. Switch swaps the hunters; Skill3 is the ultimate.
/// </summary>
public enum ControlAction { MoveLeft, MoveRight, Jump, Attack, Switch, Dash, Skill1, Skill2, Skill3 }
