using Mercavia.Engine;

namespace Mercavia.Tests.Core;

public sealed class ViewTests : IDisposable
{
    readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Frames_are_counted_once_for_all_who_want_to_know()
    {
        var one = new SceneObject(_game.World, "One").Add<FPSLogger>();
        var two = new SceneObject(_game.World, "Two").Add<FPSLogger>();
        two.MinimalFpsForWriting = 15;
        // 20 steps of .051 make 1.02 seconds, so one measurement of 20 frames is complete. That is
        // below the default 30 of the first logger but above the 15 of the second.
        _game.Step(20, .051);
        Assert.Equal(["FPS is low: 20 (30 minimal)"], _game.Lines);

        one.Object.Destroy();
        _game.Lines.Clear();
        // Each step is longer than a second and so gives its own measurement of one frame.
        _game.Step(2, 1.5);
        Assert.Equal(["FPS is low: 1 (15 minimal)", "FPS is low: 1 (15 minimal)"], _game.Lines);

        two.Object.Destroy();
        _game.Step();
        // The shared counting ends when the last logger is gone.
        Assert.Equal(0, _game.World.Routines.Count);
    }

    [Fact]
    public void Looks_of_enabled_and_disabled_things_change_only_while_they_show()
    {
        var look = new SceneObject(_game.World, "Look").Add<DisableEnableComponent>();
        var (on, off) = (look.Object.AddChild("on"), look.Object.AddChild("off"));
        look.Normal.Add(on);
        look.Disabled.Add(off);
        look.Reset();
        // The state is kept while nothing shows; SetVisible then applies it.
        look.SetEnabled(true);
        Assert.Equal((false, false), (on.Active, off.Active));
        look.SetVisible(true);
        Assert.Equal((true, false), (on.Active, off.Active));
        look.SetEnabled(false);
        Assert.Equal((false, true), (on.Active, off.Active));
        // Reset keeps the disabled state: showing it again needs no second SetEnabled.
        look.Reset();
        look.SetVisible(true);
        Assert.Equal((false, true), (on.Active, off.Active));
    }

    sealed class Element(string name) : IPoolElement<string>
    {
        public event Action? Released;

        public string Object => name;

        public bool IsDestroyed { get; private set; }

        public void Release() => Released?.Invoke();

        public void Destroy() => IsDestroyed = true;
    }

    [Fact]
    public void A_pool_lends_what_has_rested_longest()
    {
        var made = new List<Element>();
        var pool = new Pool<string, string>(key =>
        {
            // The number in a name is the count of elements made before it, over all keys, hence
            // b2 after a1.
            made.Add(new Element(key + made.Count));
            return made[^1];
        });
        Assert.Equal(["a0", "a1", "b2"], [pool.Get("a"), pool.Get("a"), pool.Get("b")]);
        made[1].Release();
        made[0].Release();
        // A second release must not queue the element twice, or a0 would be lent to two users; the
        // third request therefore makes a3.
        made[0].Release();
        Assert.Equal(["a1", "a0", "a3"], [pool.Get("a"), pool.Get("a"), pool.Get("a")]);
        pool.Release();
        // Everything is lent out at this moment, so lent elements are destroyed as well.
        Assert.All(made, element => Assert.True(element.IsDestroyed));
        Assert.Equal("a4", pool.Get("a"));
    }

    [Fact]
    public void Pooled_objects_come_back_once_and_are_lent_again()
    {
        _game.World.Templates.Add(new Template("Row", root => root.Add<FPSLogger>(), onBoard: true));
        var pools = new ObjectPools(_game.World, new ResourceManager(_game.World));
        var row = pools.GetObject<FPSLogger>("Row")!;
        // Changed on purpose, to see that lending the row again restores its scale to 1.
        row.Transform.LocalScale = new(2, 2, 2);
        pools.ReleaseObject(row, "Row");
        pools.ReleaseObject(row, "Row");
        pools.ReleaseObject(row, "Other");
        Assert.Equal(["No such object Row Row(Clone)", "No such path Other"], _game.Lines);
        Assert.Same(row, pools.GetObject<FPSLogger>("Row"));
        Assert.Equal(1, row.Transform.LocalScale.X);
        // The first row is still lent, so a second request has to make another.
        Assert.NotSame(row, pools.GetObject<FPSLogger>("Row"));

        pools.InitialPools["Row"] = 2;
        pools.Initialize();
        // Counted after the two rows are made in advance; taking both may add no child.
        int made = _game.World.Scenes.Find("Pools")!.Children.Count;
        pools.GetObject<FPSLogger>("Row");
        pools.GetObject<FPSLogger>("Row");
        Assert.Equal(made, _game.World.Scenes.Find("Pools")!.Children.Count);
    }
}
