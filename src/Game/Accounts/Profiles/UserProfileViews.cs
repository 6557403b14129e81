/*
 * Puts a UserProfileData on the labels and images of a window. UserProfileView hands the same
 * profile to its views in their array order and, being a view component too, can itself sit inside
 * another. The others each write one element, whose serialized reference must be set before Load
 * is called.
 */
using System.Globalization;
using Engine;

namespace Game.Accounts;

/// <summary>Shows one thing of a profile.</summary>
public abstract class UserProfileViewComponent : Component
{
    public abstract void Load(UserProfileData profile);
}

public sealed class UserProfileView : UserProfileViewComponent
{
    [Serialized] private UserProfileViewComponent[] views = [];

    public override void Load(UserProfileData profile)
    {
        foreach (var view in views) view.Load(profile);
    }
}

public sealed class UserProfileViewName : UserProfileViewComponent
{
    [Serialized] private Label? nameText;

    public override void Load(UserProfileData profile) => nameText!.Text = profile.UserName ?? "";
}

public sealed class UserProfileViewFlag : UserProfileViewComponent
{
    [Serialized] private Image? flagImage;

    public override void Load(UserProfileData profile) => flagImage!.Picture = profile.CountryFlag;
}

public sealed class UserProfileViewPicture : UserProfileViewComponent
{
    [Serialized] private Image? profilePictureImage;

    /// <summary>The window's own, for players without one.</summary>
    private Picture? ownPicture;

    public override void Load(UserProfileData profile)
    {
        // Taken on the first Load only, before the next line overwrites the image. A profile
        // without a picture therefore brings back the window's own, not that of the player shown
        // before.
        ownPicture ??= profilePictureImage!.Picture;
        profilePictureImage!.Picture = profile.ProfilePicture ?? ownPicture;
    }
}

public sealed class UserProfileViewTrophyCount : UserProfileViewComponent
{
    [Serialized] private Label? trophyCountText;

    public override void Load(UserProfileData profile) => trophyCountText!.Text = profile.TrophyPoints.ToString(CultureInfo.InvariantCulture);
}

public sealed class UserProfileViewJersey : UserProfileViewComponent
{
    [Serialized] private Image? jerseyImage;
    [Serialized] private Picture? jerseySprite;

    /// <summary>
    /// The profile plays no part: every player gets the serialized sprite.
    /// </summary>
    public override void Load(UserProfileData profile) => jerseyImage!.Picture = jerseySprite;
}
