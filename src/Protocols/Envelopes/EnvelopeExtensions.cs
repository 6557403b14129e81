/*
 * Tells compressed envelopes from plain ones by whether ZlibCompressed is set.
 */
namespace Protocols;

public static class EnvelopeExtensions
{
    public static bool HasCompressedPayload(this ICommonEnvelope envelope) => envelope.ZlibCompressed is not null;
}
