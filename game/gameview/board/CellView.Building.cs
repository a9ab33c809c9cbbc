using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

public sealed partial class CellView
{
    /// <summary>From the ground to above the roof, by building level from -1 on, in units of the world.</summary>
    static readonly float[] Roofs = [.12f, .54f, .48f, .66f, .90f, 1.26f];

    /// <summary>The same above what always stands on a cell.</summary>
    const float Sight = .66f;

    /// <summary>Signs that stand higher than this, in units of the world, would leave the screen.</summary>
    const float Ceiling = 4.62f;

    /// <summary>Seconds from floor to floor while a building grows.</summary>
    const float FloorTime = .42f;

    IBuildingView? _buildingView;
    Func<IBuildingView?>? _builder;

    /// <summary>Puts up the new owner's building at once. Null unless the old one is still coming down for it.</summary>
    Action? _handOver;

    /// <summary>-1 while nothing stands here, without making a building to ask.</summary>
    internal int BuildingLevel => _buildingView?.CurrentLevel ?? -1;

    public Sprite? Portrait => _buildParent.GetInChildren<DisplayedBuilding2D>()?.Picture ?? _landmark?.Sprite;

    public IBuildingView? BuildingView
    {
        get
        {
            if (_buildingView == null)
                CreateBuilding();
            return _buildingView;
        }
    }

    /// <param name="builder">Makes the building of the present owner; null where there can't be one.</param>
    public void SetBuilder(Func<IBuildingView?>? builder) => _builder = builder;

    public void CreateBuilding()
    {
        if (_builder?.Invoke() is { } building)
            SetBuilding(building);
    }

    public void SetBuilding(IBuildingView building)
    {
        _buildingView?.Release();
        _buildingView = building;
        _handOver = null;
        building.SetParent(_buildParent);
        building.IsDarkened = IsBlack;
        building.Dissappeared += RaiseSigns;
        RaiseSigns();
    }

    public void BuildUp(int level, PlayerColor playerColor)
    {
        // Floors on what is coming down would be left over.
        _handOver?.Invoke();
        // Whoever builds on free land does it in his own style.
        if (BuildingLevel < 0)
            ReplaceBuilding(playerColor);
        if (BuildingView is not { } building)
            return;
        building.PlayerColor = playerColor;
        World.Tweens.Kill(building);
        var work = World.Tweens.Sequence(this);
        work.Named(building);
        for (int floor = Math.Min(building.CurrentLevel + 1, level); floor <= level; floor++)
        {
            int next = floor;
            work.Call(() => building.Stack(next)).Rest(FloorTime);
        }
        StampRent(work.Duration);
    }

    public void StampRent(float delay)
    {
        if (_rentView == null)
            return;
        var text = _rentView.Text;
        var sum = text.Transform;
        World.Tweens.Kill(sum, complete: true);
        var size = sum.LocalScale;
        sum.LocalScale = default;
        World
            .Tweens.Sequence(sum)
            .Rest(delay)
            .Call(() =>
            {
                sum.LocalScale = size * new Vector3(2.6f, 2.6f, 1);
                // Larger than its wall, and before the cells beside it.
                text.Layer = DrawingLayers.Signs;
            })
            .Append(sum.ScaleTo(size, .2f).By(Eases.InCubic))
            .Call(() =>
            {
                text.Layer = DrawingLayers.GameField;
                AnimatePress();
            });
    }

    public void ReplaceBuilding(PlayerColor playerColor)
    {
        if (BuildingView is not { } old)
        {
            World.Log.Error("Can't replace building because building is not initialized");
            return;
        }
        int level = old.CurrentLevel;
        void Build()
        {
            old.Dissappeared -= Build;
            CreateBuilding();
            if (_buildingView == null || _buildingView == old)
                return;
            _buildingView.PlayerColor = playerColor;
            _buildingView.SetLevel(level);
        }
        // Where nothing stands, nothing would tell that it is gone.
        if (level < 0)
        {
            Build();
            return;
        }
        _handOver = Build;
        old.Dissappeared += Build;
        old.SetLevel(-1);
    }

    void RaiseSigns()
    {
        float height = _landmark == null ? Roofs[Math.Min(BuildingLevel + 1, Roofs.Length - 1)] : Sight;
        var place = _roof.Transform.LocalPosition;
        float foot = _buildParent.Transform.LocalPosition.Y;
        _roof.Transform.MoveLocalTo(place with { Y = Math.Min(foot + height, Ceiling - _pressCellStartPosition.Y) }, Pace.Change);
    }
}
