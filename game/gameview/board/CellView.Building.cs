using Mercavia.Engine;

namespace Mercavia;

public sealed partial class CellView
{
    /// <summary>From the ground to above the roof, by building level from -1 on, in units of the world.</summary>
    static readonly float[] Roofs = [.12f, .54f, .48f, .66f, .90f, 1.26f];

    IBuildingView? _buildingView;

    /// <summary>Signs that float over the roof.</summary>
    public required SceneObject Roof { get; init; }

    public required SceneObject BuildParent { get; init; }

    /// <summary>Makes the building of the present owner; null where there can't be one.</summary>
    public Func<IBuildingView?>? Builder { get; set; }

    /// <summary>Made when it is first asked for; null for a cell without an owner.</summary>
    public IBuildingView? BuildingView
    {
        get
        {
            if (_buildingView == null)
                CreateBuilding();
            return _buildingView;
        }
    }

    public void SetBuilding(IBuildingView building)
    {
        _buildingView?.Release();
        _buildingView = building;
        building.SetParent(BuildParent);
        building.IsDarkened = IsBlack;
        building.Dissappeared += RaiseSigns;
        RaiseSigns();
    }

    /// <summary>The cell has another owner: the old building goes, his own stands there at the same level.</summary>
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
        old.Dissappeared += Build;
        old.SetLevel(-1);
    }

    void CreateBuilding()
    {
        if (Builder?.Invoke() is { } building)
            SetBuilding(building);
    }

    void RaiseSigns()
    {
        int level = _buildingView?.CurrentLevel ?? -1;
        var place = Roof.Transform.LocalPosition;
        Roof.Transform.MoveLocalTo(place with { Y = BuildParent.Transform.LocalPosition.Y + Roofs[Math.Clamp(level + 1, 0, Roofs.Length - 1)] }, Pace.Change);
    }
}
