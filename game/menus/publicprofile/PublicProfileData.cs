namespace Mercavia;

/// <summary>What a player shows to everybody who looks him up. Read from JSON by these names.</summary>
public sealed record PublicProfileData(PublicProfileAchievements? ProfileAchievements, FriendsSettings? FriendsSettings);

/// <summary>What he has done so far.</summary>
public sealed record PublicProfileAchievements(int WinCount, int BuiltHotelsCount);
