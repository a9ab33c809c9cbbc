using Mercavia.Engine;

namespace Mercavia.Tests;

/// <summary>A world with the services that everything else stands on, and the lines it logged.</summary>
public sealed class TestGame : IDisposable
{
    public TestGame(WorldOptions? options = null)
    {
        World = new World(options);
        World.Log.Written += line => Lines.Add(line.Message);
        Do(() =>
        {
            Context = Mercavia.Context.Instance;
            Loop = new SceneObject(World, "GameLoop") { Persistent = true }.Add<GameLoop>();
            var routines = new SceneObject(World, "CoroutineManager") { Persistent = true }.Add<CoroutineManager>();
            Context.Add<IGameLoop>(() => Loop);
            Context.Add<ICoroutineManager>(() => routines);
        });
    }

    public World World { get; }

    public IContext Context { get; private set; } = null!;

    public GameLoop Loop { get; private set; } = null!;

    public List<string> Lines { get; } = [];

    public void Do(Action action) => World.Do(action);

    /// <summary>Lets frames of a tenth of a second pass.</summary>
    public void Step(int frames = 1, double seconds = .1)
    {
        for (int i = 0; i < frames; i++)
            World.Step(seconds);
    }

    public void Dispose() => World.Dispose();
}
