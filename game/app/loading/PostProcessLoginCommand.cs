namespace Mercavia;

/// <summary>Has the backend finish the sign-in and give a new player what he starts with. Without it nobody is signed in.</summary>
sealed class PostProcessLoginCommand(IContext context) : Command(context)
{
    protected override void OnExecute(object?[] args) =>
        GameService.ExecuteCloudScript(
            CloudScripts
                .ProcessLogin.MakeSeveralAttempts()
                .OnSuccess(() =>
                {
                    Log.Info("Login process is sucessfull");
                    Complete();
                })
                .OnFailure(error =>
                {
                    Log.Error("Error while processing login: " + error);
                    CriticalErrorHandler.ShutdownGame();
                })
        );
}
