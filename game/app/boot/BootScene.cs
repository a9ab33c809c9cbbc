using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// The scene before the main one: the logos, and the terms for those who haven't accepted them. Nothing of the game is there yet.
/// </summary>
public sealed class BootScene : Component
{
    /// <summary>1 once the terms are accepted.</summary>
    const string AcceptedKey = "TearmAndPolicyWasAccepted";

    public bool AsksForTerms { get; init; }

    protected override void OnStart() => StartRoutine(Run());

    IEnumerator Run()
    {
        var config = Config.Read();
        var view = Object.AddRect("Splash").Add<SplashView>();
        view.Rect.Fill();
        var splashes = World.Assets.Load<SplashConfig>("Configs/SplashConfig")?.Splashes ?? [];
        yield return new UISplashDisplayer(view, splashes, config).Show();
        if (AsksForTerms && DataSaver.GetInt(AcceptedKey) != 1)
        {
            view.Object.Destroy();
            new TermsScreen(config, Accept).Build(Object);
        }
        else
            GoToMainScene();
    }

    void Accept()
    {
        DataSaver.SetInt(AcceptedKey, 1);
        DataSaver.Save();
        GoToMainScene();
    }

    void GoToMainScene()
    {
        World.Log.Info("Go to main scene");
        World.Scenes.Load(SceneNames.Main);
    }
}
