namespace Mercavia;

/// <summary>Signs in. A failure never gets past here: its dialog ends the program.</summary>
sealed class LoginToServerCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        Log.Info($"accounts before login: \n\n{Variables.Accounts.Value}\n\n");
        // The restart of a running game finds the player signed in, unless he has taken over another account.
        if (!GameService.IsLoggedIn || BackendAuth.LoginResult?.PlayerId != UserInfo.MasterId)
            GameService.Login();
        GameService.ExecuteAfterLogin(Complete);
    }
}
