using MessagePack;
using MessagePack.Formatters;

namespace Foundation.Core;

/// <summary>Writes a record as an array of its fields: older files may hold fewer, newer ones more.</summary>
internal abstract class RecordFormatter<T> : IMessagePackFormatter<T?> where T : class
{
    protected abstract int FieldCount { get; }

    public void Serialize(ref MessagePackWriter writer, T? value, MessagePackSerializerOptions options)
    {
        if (value is null)
        {
            writer.WriteNil();
            return;
        }
        writer.WriteArrayHeader(FieldCount);
        for (var i = 0; i < FieldCount; i++) WriteField(ref writer, value, i);
    }

    public T? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        if (reader.TryReadNil()) return null;
        options.Security.DepthStep(ref reader);
        var record = Create();
        var count = reader.ReadArrayHeader();
        for (var i = 0; i < count; i++)
        {
            if (i < FieldCount) ReadField(ref reader, record, i);
            else reader.Skip();
        }
        reader.Depth--;
        return record;
    }

    protected abstract T Create();
    protected abstract void WriteField(ref MessagePackWriter writer, T record, int field);
    protected abstract void ReadField(ref MessagePackReader reader, T record, int field);
}

internal sealed class UserDataFormatter : RecordFormatter<UserData>
{
    private static readonly (Func<UserData, string?> Get, Action<UserData, string?> Set)[] Texts =
    [
        (r => r.UserId, (r, v) => r.UserId = v),
        (r => r.AuthToken, (r, v) => r.AuthToken = v),
        (r => r.UserDisplayName, (r, v) => r.UserDisplayName = v),
        (r => r.LoginRealm, (r, v) => r.LoginRealm = v),
        (r => r.GdprToken, (r, v) => r.GdprToken = v),
        (r => r.FacebookToken, (r, v) => r.FacebookToken = v),
        (r => r.FacebookAlternateToken, (r, v) => r.FacebookAlternateToken = v),
        (r => r.FacebookUserId, (r, v) => r.FacebookUserId = v),
        (r => r.AppleAlternateToken, (r, v) => r.AppleAlternateToken = v),
        (r => r.GdprTargetedAdsConsent, (r, v) => r.GdprTargetedAdsConsent = v),
    ];

    protected override int FieldCount => 12;

    protected override UserData Create() => new();

    protected override void WriteField(ref MessagePackWriter writer, UserData record, int field)
    {
        if (field < Texts.Length) writer.Write(Texts[field].Get(record));
        else writer.Write(field == 10 ? record.IsPayer : record.PrivacyPolicyConsentServerResponse);
    }

    protected override void ReadField(ref MessagePackReader reader, UserData record, int field)
    {
        if (field < Texts.Length) Texts[field].Set(record, reader.ReadString());
        else if (field == 10) record.IsPayer = reader.ReadBoolean();
        else record.PrivacyPolicyConsentServerResponse = reader.ReadBoolean();
    }
}
