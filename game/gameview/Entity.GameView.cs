namespace Mercavia;

public partial class Entity
{
    public virtual ICameraService CameraService => Context.Get<ICameraService>()!;

    public virtual IGafManager GafManager => Context.Get<IGafManager>()!;

    /// <summary>Says how the cells of each board are made.</summary>
    public virtual ICellViewCompositeProvider CellViewProvider => Context.Get<ICellViewCompositeProvider>()!;
}
