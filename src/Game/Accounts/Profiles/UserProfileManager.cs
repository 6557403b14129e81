using Dravik.UserProto;
using Engine;
using Foundation.Core;

namespace Game.Accounts;

/// <summary>One player's profile: at most one field of each class.</summary>
public sealed class UserProfileManager
{
    private const int DefaultPictureSize = 128;

    private readonly OrderedDictionary<Type, IProfileField> profileFields = [];

    public UserProfileManager(params IProfileField[] fields) => UpdateFields(fields);

    /// <summary>After a list of key-values has been applied.</summary>
    public event Action? OnUserProfileUpdated;

    /// <summary>Null until it has been fetched, and when that failed.</summary>
    public Picture? Picture { get; private set; }

    /// <summary>Seconds for which an update of the profile waits for the picture, which may still come later. Null: as long as it takes.</summary>
    public double? LongestWaitForPicture { get; init; }

    /// <summary>False: it is the one that all players get at first.</summary>
    public bool HasOwnPicture => PictureAddress?.EndsWith(ProfileManager.GuestProfilePictureName, StringComparison.Ordinal) == false;

    private string? PictureAddress => TryGetField<ProfilePictureField>(out var picture) ? picture!.Value : null;

    /// <summary>Takes all fields away and keeps the picture.</summary>
    public void Reset() => profileFields.Clear();

    public void UpdateFields(params IProfileField[] fields)
    {
        foreach (var field in fields) profileFields[field.GetType()] = field;
    }

    /// <summary>A value that the game cannot take costs neither the others nor whatever the profile came with.</summary>
    public void UpdateFields(IEnumerable<KV> keyValues)
    {
        foreach (var keyValue in keyValues)
        {
            try
            {
                UpdateField(keyValue);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"the profile's {keyValue.Ns}/{keyValue.Key}");
            }
        }
        OnUserProfileUpdated?.Invoke();
    }

    public void UpdateField(KV keyValue)
    {
        if (TryGetField(keyValue, out var field)) UpdateProfileField(keyValue, field!);
    }

    public static void UpdateProfileField(KV keyValue, IProfileField field)
    {
        switch (keyValue.ValueCase)
        {
            case KV.ValueOneofCase.None: break;
            case KV.ValueOneofCase.String: ((ProfileField<string>)field).Value = keyValue.String; break;
            case KV.ValueOneofCase.Int: ((ProfileField<ulong>)field).Value = keyValue.Int; break;
            case KV.ValueOneofCase.Bool: ((ProfileField<bool>)field).Value = keyValue.Bool; break;
            default:
                throw new ArgumentOutOfRangeException(nameof(keyValue), keyValue.ValueCase, $"Profile field {keyValue.Ns}/{keyValue.Key} cannot hold this kind of value.");
        }
    }

    public bool TryGetField(KV keyValue, out IProfileField? field)
    {
        field = profileFields.Values.FirstOrDefault(f => f.Key == keyValue.Key && f.Namespace == keyValue.Ns);
        return field is not null;
    }

    public bool TryGetField<T>(out T? field) where T : class, IProfileField
    {
        field = profileFields.GetValueOrDefault(typeof(T)) as T;
        return field is not null;
    }

    public async Task UpdateProfile(UserProfile profile, string? facebookUserId)
    {
        if (TryGetField<DisplayNameField>(out var name)) name!.Value = profile.DisplayName;
        UpdateFields(profile.Fields);
        if (facebookUserId is not null && TryGetField<ProfilePictureField>(out var picture))
            picture!.Value = FacebookGraphAPIModule.GetFullProfilePictureUrl(UserService.UserData?.FacebookUserId ?? facebookUserId, DefaultPictureSize);
        await CacheProfileImage();
    }

    public async Task CacheProfileImage()
    {
        var fetching = FetchPictureAsync();
        if (LongestWaitForPicture is { } seconds) await Task.WhenAny(fetching, Wait.Seconds(seconds, kind: TimeKind.Unscaled));
        else await fetching;
        // Until it comes there is still that of whoever had the profile before.
        if (!fetching.IsCompleted) Picture = null;
    }

    private async Task FetchPictureAsync()
    {
        var address = PictureAddress;
        var extensionAgnostic = address?.Contains("facebook", StringComparison.Ordinal) != true;
        var fetched = await ImageFetcher.FetchSpriteAsync(address, extensionAgnostic, isCacheable: true);
        // A slow one may come when the profile is somebody else's.
        if (address == PictureAddress) Picture = fetched;
    }
}
