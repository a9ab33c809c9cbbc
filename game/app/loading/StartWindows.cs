using Mercavia.Engine;

namespace Mercavia;

/// <summary>Builds them from the kit, each on a canvas of its own that outlives the scenes.</summary>
public sealed class StartWindows(IContext context) : Entity(context), IStartWindows
{
    SceneObject? _connecting;

    public void ShowConnecting() => _connecting ??= Open("Connecting", 900, root => new ConnectingScreen(Context).Build(root));

    public void CloseConnecting()
    {
        _connecting?.Destroy();
        _connecting = null;
    }

    public void ShowDialog(LocaleKey title, LocaleKey text, params DialogChoice[] choices) =>
        Open("Dialog", 1000, root => new StartDialog(title, text, choices).Build(root));

    SceneObject Open(string name, int order, Action<SceneObject> build)
    {
        var canvas = new Template(
            name,
            root =>
            {
                root.Add<Canvas>().Order = order;
                build(root);
            }
        ).Instantiate(World);
        canvas.Persistent = true;
        return canvas;
    }
}
