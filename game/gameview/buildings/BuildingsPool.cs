using Mercavia.Engine;

namespace Mercavia;

/// <summary>Levels of buildings that are out of use, so that a match with much building makes few of them.</summary>
public sealed class BuildingsPool(World world)
{
    readonly Stack<BuildingLevel> _resting = new();

    public BuildingLevel Take(SceneObject parent)
    {
        while (_resting.TryPop(out var level))
            if (level.Alive())
            {
                level.Object.SetParent(parent, keepWorldPlace: false);
                level.Object.Active = true;
                return level;
            }
        return world.Assets.Load<Template>(BuildingLevel.TemplateName)!.Instantiate<BuildingLevel>(parent);
    }

    public void Return(BuildingLevel level)
    {
        level.Rest();
        _resting.Push(level);
    }
}
