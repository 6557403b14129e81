namespace Rigward;

/// <summary>The moments of a motion that the game hears of.</summary>
public enum AnimationEvent { Shoot, Goal, Save, Pass, RunToShoot, Steal, StealMiss, Dodge, LoseBall }
