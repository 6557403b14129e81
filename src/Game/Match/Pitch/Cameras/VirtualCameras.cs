namespace Game.Match.Pitch;

/// <summary>What the camera shows.</summary>
public enum VirtualCameras { MatchEnter, Preparation, Resolution, ZoomIn, PackOpening, NewCardReveal }
