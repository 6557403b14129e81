namespace Game.Match.Pitch;

public enum VirtualCameras { MatchEnter, Preparation, Resolution, ZoomIn, PackOpening, NewCardReveal }
