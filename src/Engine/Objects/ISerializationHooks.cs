namespace Engine;

/// <summary>For records that work with something else than the members that content fills.</summary>
public interface ISerializationHooks
{
    /// <summary>The members are about to be copied.</summary>
    void OnBeforeSerialize();

    /// <summary>A file or a copy has filled the members.</summary>
    void OnAfterDeserialize();
}
