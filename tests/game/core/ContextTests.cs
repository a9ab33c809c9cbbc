/*
 * Checks the service registry: how services are keyed, when they are built and which world they
 * belong to.
 */
namespace Mercavia.Tests.Core;

public class ContextTests
{
    [Fact]
    public void A_service_is_found_under_its_exact_type_and_name_only()
    {
        using var game = new TestGame();
        var context = game.Context;
        var named = new Notifier<bool>();
        context.Add<INotifier<bool>>(() => new Notifier<bool>(), "StartMatchNotifier");
        // The same type and name again replaces the earlier entry, so the lookup below must give
        // this one.
        context.Add<INotifier<bool>>(() => named, "StartMatchNotifier");

        Assert.Same(named, new Entity(context).StartMatchNotifier);
        // Each lookup misses by one detail: no name, an empty name, a small first letter, or the
        // class in place of the interface it was added under.
        Assert.Null(context.Get<INotifier<bool>>());
        Assert.Null(context.Get<INotifier<bool>>(""));
        Assert.Null(context.Get<INotifier<bool>>("startMatchNotifier"));
        Assert.Null(context.Get<Notifier<bool>>("StartMatchNotifier"));
        context.Clear();
        Assert.Null(new Entity(context).StartMatchNotifier);
    }

    [Fact]
    public void Worlds_in_one_process_have_registries_of_their_own()
    {
        using var one = new TestGame();
        using var two = new TestGame();
        // Context.Instance stands for the world whose Do is running. Outside of any Do there is
        // none to choose, so it throws instead of giving the last one used.
        one.Do(() => Assert.Same(one.Context, Context.Instance));
        two.Do(() => Assert.Same(two.Context, Context.Instance));
        Assert.NotSame(one.Context, two.Context);
        Assert.Throws<InvalidOperationException>(() => Context.Instance);
    }

    [Fact]
    public void A_single_service_is_built_on_its_first_lookup()
    {
        using var game = new TestGame();
        int built = 0;
        // The counter goes into the text, so a second build would give another string and fail
        // both checks below.
        game.Context.AddSingle(() => $"service {++built}");
        Assert.Equal(0, built);
        Assert.Same(game.Context.Get<string>(), game.Context.Get<string>());
        Assert.Equal(1, built);
    }
}
