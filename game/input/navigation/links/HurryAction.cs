using Mercavia.Engine;

namespace Mercavia;

/// <summary>Goes through a list several steps at once; a text too long for its place is moved instead.</summary>
[LinkAction(NavigationLink.ActionType.Scroll)]
public sealed class HurryAction(Direction direction) : NavigationAction
{
    const int StepsAtOnce = 3;

    public override void Do()
    {
        var way = direction.Way();
        if (World.Selection.Current?.GetInParents<ScrollView>() != null)
            for (int i = 0; i < StepsAtOnce; i++)
                World.Selection.Step(way);
        else
            ActivityIndicator.Mono.Object.GetAllInChildren<ScrollView>().FirstOrDefault(view => view.GoOn(way));
    }
}
