using System.Collections;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The scene before the main one: it begins with the logos. Nothing of the game is there yet.</summary>
public abstract class SceneBoot : Component
{
    protected override void OnCreate() => Object.Add<BootSteering>();

    protected override void OnStart() => StartRoutine(Run());

    protected abstract void OnSplashesShown(Config config);

    protected void GoToMainScene()
    {
        World.Log.Info("Go to main scene");
        World.Scenes.Load(SceneNames.Main);
    }

    IEnumerator Run()
    {
        var config = Config.Read();
        var view = new Template(WindowNames.UISplash, UISplash.Build).Instantiate<UISplash>(Object);
        var splashes = World.Assets.Load<SplashConfig>("Configs/SplashConfig")?.Splashes ?? [];
        yield return new UISplashDisplayer(view, splashes, config).Show();
        view.Object.Destroy();
        OnSplashesShown(config);
    }
}

/// <summary>Goes on at once.</summary>
public sealed class PressASceneBoot : SceneBoot
{
    protected override void OnSplashesShown(Config config) => GoToMainScene();
}

/// <summary>Shows the terms to those who haven't accepted them.</summary>
public sealed class AcceptTermsAndPolicySceneBoot : SceneBoot
{
    /// <summary>1 once the terms are accepted.</summary>
    const string AcceptedSaveKey = "TearmAndPolicyWasAccepted";

    protected override void OnSplashesShown(Config config)
    {
        if (DataSaver.GetInt(AcceptedSaveKey) == 1)
            GoToMainScene();
        else
            new TermsScreen(config, Accept).Build(Object);
    }

    void Accept()
    {
        DataSaver.SetInt(AcceptedSaveKey, 1);
        DataSaver.Save();
        GoToMainScene();
    }
}
