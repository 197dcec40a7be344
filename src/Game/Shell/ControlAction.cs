namespace Game.Shell;

/// <summary>What the hunters can be told to do.</summary>
public enum ControlAction { MoveLeft, MoveRight, Jump, Attack, Switch, Dash, Skill1, Skill2, Skill3 }
