namespace Dravik.UserProto;

public sealed partial class CreateSessionResponse
{
    /// <summary>Names of further messages that complete the session; null: none.</summary>
    public IList<string>? ProcessMessagesList { get; set; }
}
