namespace Game.Match.Pitch;

/// <summary>What a virtual camera must know before it is switched on.</summary>
public interface IVirtualCameraData;

public interface IVirtualCameraDataHandler
{
    void ParseData(IVirtualCameraData data);
}

/// <summary>Takes no notice of other data.</summary>
public interface IVirtualCameraDataHandler<in T> : IVirtualCameraDataHandler where T : IVirtualCameraData
{
    void ParseData(T data);

    void IVirtualCameraDataHandler.ParseData(IVirtualCameraData data)
    {
        if (data is T known) ParseData(known);
    }
}
