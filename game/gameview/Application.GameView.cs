/*
 * Hands the context a factory for each service that Entity's properties fetch: the camera service,
 * the IGafManager and the provider of cell views.
 */
namespace Mercavia;

public sealed partial class Application
{
    partial void InitializeCameraService() =>
        Context.AddSingle<ICameraService>(() => new CameraService(World, World.Assets.Load<CameraConfig>("CameraConfig")!));

    /// <summary>Before anything shows a board, a pawn or a background.</summary>
    partial void InitializeGafManager()
    {
        // The pictures join the world at once, ahead of the manager's factory.
        BoardPictures.AddTo(World);
        Context.AddSingle<IGafManager>(() => new GafManager(Context));
    }

    partial void InitializeCellViewProvider() =>
        Context.AddSingle<ICellViewCompositeProvider>(() => ResourceManager.Load<CellsConfigsCatalog>("CellsCatalog")!);
}
