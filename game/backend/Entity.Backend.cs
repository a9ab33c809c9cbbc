using Mercavia.Backend;

namespace Mercavia;

public partial class Entity
{
    /// <summary>The backend's clock.</summary>
    public virtual ITimeProvider TimeProvider => Context.Get<ITimeProvider>()!;

    public virtual IGameService GameService => Context.Get<IGameService>()!;

    /// <summary>The way to the backend for all that costs or changes something.</summary>
    public virtual Orders Orders => Context.Get<Orders>()!;

    public virtual PlayFabErrorHandler PlayFabErrorHandler => Context.Get<PlayFabErrorHandler>()!;

    /// <inheritdoc cref="IExceptionHandler"/>
    public virtual IExceptionHandler BackendExceptionHandler => Context.Get<IExceptionHandler>()!;

    public virtual ICriticalErrorHandler CriticalErrorHandler => Context.Get<ICriticalErrorHandler>()!;

    public virtual IPlayerProfileService PlayerProfileService => Context.Get<IPlayerProfileService>()!;

    public virtual IPlayerSegmentsService PlayerSegmentsService => Context.Get<IPlayerSegmentsService>()!;

    /// <summary>Missing where nothing keeps accounts.</summary>
    public virtual IUserResources? UserResources => Context.Get<IUserResources>();

    /// <summary>What the player has unpacked and may wear.</summary>
    public virtual IItemsDataProvider ActivatedSkinItemsProvider => Context.Get<IItemsDataProvider>("ActivatedSkinItemsProvider")!;

    public virtual IUserInfo UserInfo => Context.Get<IUserInfo>()!;
}
