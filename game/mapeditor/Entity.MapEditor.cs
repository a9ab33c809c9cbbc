namespace Mercavia;

public partial class Entity
{
    /// <summary>What the player has made, as the backend keeps it.</summary>
    public virtual UserGeneratedContentProvider UserGeneratedContentProvider => Context.Get<UserGeneratedContentProvider>()!;

    /// <summary>The boards of his own.</summary>
    public virtual UserMapManager UserMapManager => Context.Get<UserMapManager>()!;

    /// <summary>Boards of tournaments and leagues.</summary>
    public virtual TournamentCustomMapsProvider TournamentCustomMapsProvider => Context.Get<TournamentCustomMapsProvider>()!;
}
