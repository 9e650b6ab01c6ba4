/*
 * Permission names for the list given to IFacebookService.FacebookLogin, which passes them to the
 * kit unchecked and unchanged, so the exact spelling here is what the network receives.
 */
namespace Tervani.Revenue;

/// <summary>What a login can ask leave for.</summary>
public static class FacebookLoginPermissions
{
    public const string Email = "email", PublicProfile = "public_profile";
    public const string GamingProfile = "gaming_profile", GamingUserPicture = "gaming_user_picture";
    public const string UserAgeRange = "user_age_range", UserBirthday = "user_birthday", UserGender = "user_gender";
    public const string UserFriends = "user_friends", UserMessengerContact = "user_messenger_contact";
    public const string UserHometown = "user_hometown", UserLocation = "user_location", UserLink = "user_link";
}
