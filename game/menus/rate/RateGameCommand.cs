namespace Mercavia;

/// <summary>Asks the player now and then, back from a match, what he thinks of the game.</summary>
[Greeting(Greeting.RateGame)]
sealed class RateGameCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        // It remembers how many matches there were when the menu opened first.
        var manager = World.Item(_ => new RateGameManager(Context));
        if (manager.IsNeededToShowWindow && LobbyUIManager.Show(new RateGame(manager)) is { } window)
        {
            manager.NoteShown();
            window.OnAfterClosed(_ => Complete());
        }
        else
            Complete();
    }
}
