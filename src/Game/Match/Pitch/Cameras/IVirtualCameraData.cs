namespace Game.Match.Pitch;

public interface IVirtualCameraData;
