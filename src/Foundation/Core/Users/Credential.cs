using System.Buffers;
using MessagePack;

namespace Foundation.Core;

public enum AuthorizationScope { FullName, Email }

/// <summary>What a sign-in with Apple gave.</summary>
public sealed class Credential
{
    public string? Email { get; set; }
    public string? FirstName { get; set; }
    public string? FamilyName { get; set; }
    public string? UserId { get; set; }
    public string? UserData { get; set; }
    public HashSet<AuthorizationScope>? AuthorizedScopes { get; set; }
    public byte[]? IdentityToken { get; set; }
    public byte[]? AuthorizationCode { get; set; }

    /// <summary>ASCII text.</summary>
    public byte[]? RefreshToken { get; set; }
    public bool IsRealUser { get; set; }

    public bool IsValid => !string.IsNullOrEmpty(UserId) && IdentityToken is { Length: > 0 } && AuthorizationCode is { Length: > 0 };

    /// <summary>Nothing never takes the place of a token.</summary>
    public void UpdateRefreshToken(byte[]? newToken)
    {
        if (RefreshToken is null or { Length: 0 } || newToken is { Length: > 0 }) RefreshToken = newToken;
    }

    /// <summary>Names and address come with the first sign-in only: what the other lacks stays.</summary>
    public void UpdateFrom(Credential? other)
    {
        if (other is null || other == this) return;
        Email = Newer(Email, other.Email);
        FirstName = Newer(FirstName, other.FirstName);
        FamilyName = Newer(FamilyName, other.FamilyName);
        UserId = Newer(UserId, other.UserId);
        UserData = Newer(UserData, other.UserData);
        IdentityToken = Newer(IdentityToken, other.IdentityToken);
        AuthorizationCode = Newer(AuthorizationCode, other.AuthorizationCode);
        (AuthorizedScopes, RefreshToken, IsRealUser) = (other.AuthorizedScopes, other.RefreshToken, other.IsRealUser);
    }

    private static string? Newer(string? own, string? other) => string.IsNullOrEmpty(own) || !string.IsNullOrEmpty(other) ? other : own;

    private static byte[]? Newer(byte[]? own, byte[]? other) => own is null or { Length: 0 } || other is { Length: > 0 } ? other : own;
}

/// <summary>The stored twin of a <see cref="Credential"/>.</summary>
public sealed record CredentialData(Credential Value)
{
    public CredentialData(
        string? email, string? firstName, string? familyName, string? userId, string? userData, HashSet<AuthorizationScope>? authorizedScopes,
        byte[]? identityToken, byte[]? authorizationCode, byte[]? refreshToken, bool isRealUser) : this(new Credential
        {
            Email = email, FirstName = firstName, FamilyName = familyName, UserId = userId, UserData = userData, AuthorizedScopes = authorizedScopes,
            IdentityToken = identityToken, AuthorizationCode = authorizationCode, RefreshToken = refreshToken, IsRealUser = isRealUser,
        })
    {
    }

    public Credential GetCredential() => Value;
}

internal sealed class CredentialDataFormatter : RecordFormatter<CredentialData>
{
    protected override int FieldCount => 10;

    protected override CredentialData Create() => new(new Credential());

    protected override void WriteField(ref MessagePackWriter writer, CredentialData record, int field)
    {
        var c = record.Value;
        switch (field)
        {
            case 0: writer.Write(c.Email); break;
            case 1: writer.Write(c.FirstName); break;
            case 2: writer.Write(c.FamilyName); break;
            case 3: writer.Write(c.UserId); break;
            case 4: writer.Write(c.UserData); break;
            case 5 when c.AuthorizedScopes is null: writer.WriteNil(); break;
            case 5:
                writer.WriteArrayHeader(c.AuthorizedScopes.Count);
                foreach (var scope in c.AuthorizedScopes) writer.Write((int)scope);
                break;
            case 6: writer.Write(c.IdentityToken); break;
            case 7: writer.Write(c.AuthorizationCode); break;
            case 8: writer.Write(c.RefreshToken); break;
            case 9: writer.Write(c.IsRealUser); break;
        }
    }

    protected override void ReadField(ref MessagePackReader reader, CredentialData record, int field)
    {
        var c = record.Value;
        switch (field)
        {
            case 0: c.Email = reader.ReadString(); break;
            case 1: c.FirstName = reader.ReadString(); break;
            case 2: c.FamilyName = reader.ReadString(); break;
            case 3: c.UserId = reader.ReadString(); break;
            case 4: c.UserData = reader.ReadString(); break;
            case 5: c.AuthorizedScopes = ReadScopes(ref reader); break;
            case 6: c.IdentityToken = reader.ReadBytes()?.ToArray(); break;
            case 7: c.AuthorizationCode = reader.ReadBytes()?.ToArray(); break;
            case 8: c.RefreshToken = reader.ReadBytes()?.ToArray(); break;
            case 9: c.IsRealUser = reader.ReadBoolean(); break;
        }
    }

    private static HashSet<AuthorizationScope>? ReadScopes(ref MessagePackReader reader)
    {
        if (reader.TryReadNil()) return null;
        var scopes = new HashSet<AuthorizationScope>();
        for (var left = reader.ReadArrayHeader(); left > 0; left--) scopes.Add((AuthorizationScope)reader.ReadInt32());
        return scopes;
    }
}
