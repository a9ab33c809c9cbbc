namespace Mercavia;

/// <summary>What is new in the game, newest first.</summary>
public interface IAnnouncementsService
{
    event EventHandler AnnouncementsLoaded;

    IReadOnlyList<PlayfabAnnouncementItem> AnnouncementsList { get; }

    bool HaveNewAnnouncements { get; }

    /// <summary>Asks for news and letters.</summary>
    void RequestAnnouncements();

    void MarkAllAnnouncementsAsRead();
}
