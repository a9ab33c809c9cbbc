/*
 * Builds a column of a button above a hollow ground, and a click on the button shows or hides that
 * ground. Add is the way to make a group, since it sets the container into which callers put their
 * lines.
 */
using Mercavia.Engine;

namespace Mercavia.Cheats.Model;

/// <summary>The commands of one group, which can be folded away.</summary>
public sealed class CheatsGroupView : Component
{
    public event Action LayoutChanged = static () => { };

    /// <summary>Holds the lines.</summary>
    public SceneObject Container { get; private set; } = null!;

    public static CheatsGroupView Add(SceneObject parent, string name)
    {
        var root = parent.AddRect(name);
        var column = root.Add<ColumnLayout>();
        (column.StretchesWidth, column.Spacing) = (true, Space.Tight);
        var group = root.Add<CheatsGroupView>();
        var show = Kit.Button(root, Glaze.Sea, name).Sized(0, 58);
        var ground = Kit.Hollow(root, Radius.Button);
        group.Container = ground.Object;
        group.Container.Add<ColumnLayout>().StretchesWidth = true;
        show.Clicked.Set(() =>
        {
            // Switched before the event is raised, so listeners find the new state.
            group.Container.Active = !group.Container.Active;
            group.LayoutChanged();
        });
        return group;
    }
}
