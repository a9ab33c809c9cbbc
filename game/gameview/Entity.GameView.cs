namespace Mercavia;

public partial class Entity
{
    public virtual ICameraService CameraService => Context.Get<ICameraService>()!;

    public virtual IGafManager GafManager => Context.Get<IGafManager>()!;

    /// <summary>Says how the cells of each theme are made.</summary>
    public virtual CellsCatalog CellsCatalog => Context.Get<CellsCatalog>()!;
}
