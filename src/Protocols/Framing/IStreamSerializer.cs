namespace Protocols;

/// <summary>Turns messages into frames on a stream, and back. Reading and writing may go on at the same time.</summary>
public interface IStreamSerializer
{
    void WriteObject(object message, Stream stream);

    /// <summary>Blocks until a whole frame was read. Null: the stream ended, or the frame holds nothing.</summary>
    object? ReadObject(Stream stream);
}

/// <summary>Marks a serializer that also works on whole frames in memory.</summary>
public interface IBytesSerializer;
