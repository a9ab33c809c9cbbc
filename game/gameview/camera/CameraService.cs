using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Where a camera stands and how much it sees.</summary>
/// <param name="OrthographicSize">Half the height that is seen, in units of the world.</param>
public sealed record CameraSettingsData(Vector3 Position, float OrthographicSize, float NearClipPlane, float FarClipPlane)
{
    public void ApplyToCamera(Camera camera)
    {
        camera.Transform.LocalPosition = Position;
        (camera.Height, camera.Near, camera.Far) = (OrthographicSize * 2, NearClipPlane, FarClipPlane);
    }
}

/// <summary>The camera in the menus, and what it leaves free around a board.</summary>
public sealed class CameraConfig : Asset
{
    public CameraSettingsData DefaultSettings { get; private set; } = new(Vector3.Zero, 5.4f, -1000, 1000);

    public float OnBoardSizeOffset { get; private set; }

    public float OnBoardOffsetDivider { get; private set; }
}

/// <summary>Puts the main camera where it belongs while nobody zooms.</summary>
public interface ICameraService
{
    Camera MainCamera { get; }

    CameraSettingsData GetDefaultSettings();

    /// <summary>Settings that show a board of this size whole.</summary>
    CameraSettingsData GetDefaultOnBoardSettings(Vector2 boardSize);

    void SetCameraToDefaultSettings();

    void SetCameraToDefaultOnBoardSettings(Vector2 boardSize);
}

public sealed class CameraService(World world, CameraConfig config) : ICameraService
{
    /// <summary>Width to height of a picture that a board just fills. A wider one has water at its sides.</summary>
    const float BoardAspect = 16 / 9f;

    public Camera MainCamera => world.Camera;

    public CameraSettingsData GetDefaultSettings() => config.DefaultSettings;

    public CameraSettingsData GetDefaultOnBoardSettings(Vector2 boardSize)
    {
        float aspect = Math.Min(MainCamera.Aspect, BoardAspect);
        return config.DefaultSettings with
        {
            OrthographicSize = boardSize.X / aspect * .5f + aspect * (config.OnBoardSizeOffset * config.OnBoardOffsetDivider),
        };
    }

    public void SetCameraToDefaultSettings() => GetDefaultSettings().ApplyToCamera(MainCamera);

    public void SetCameraToDefaultOnBoardSettings(Vector2 boardSize) => GetDefaultOnBoardSettings(boardSize).ApplyToCamera(MainCamera);
}
