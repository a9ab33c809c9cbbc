using Mercavia.Firebase;

namespace Mercavia;

/// <summary>Sets the reporting service up and tells it who plays. The game does without when it fails; nobody waits for it.</summary>
sealed class InitializeFirebaseCommand(IContext context, IFirebase firebase) : Command(context)
{
    IFirebase _firebase = firebase;

    protected override void OnExecute(object?[] args)
    {
        string name = _firebase.GetType().Name;
        Log.Info($"#firebase available: {_firebase.Available}");
        GameService.ExecuteAfterLogin(() => _firebase.SetUserID(UserInfo.MasterId));
        _firebase.Initialize(
            () =>
            {
                Log.Info("#firebase was successfully initialized: " + name);
                Complete();
            },
            () =>
            {
                Log.Warning($"#firebase initialization failed: {name}. Will be used: {nameof(NullFirebase)}");
                _firebase = new NullFirebase();
                Complete();
            }
        );
    }
}
