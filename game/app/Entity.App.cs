/*
 * Looks up the program-wide services in an entity's context whenever a property is read. Nothing
 * is kept here, so a read finds what the context gives at that moment. The null-forgiving marks
 * check nothing at run time.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual Config Config => Context.Get<Config>()!;

    public virtual IConfig<TitleDataKeysConfig> TitleDataKeys => Context.Get<IConfig<TitleDataKeysConfig>>()!;

    public virtual IConfig<UserDataKeysConfig> UserDataKeys => Context.Get<IConfig<UserDataKeysConfig>>()!;

    public virtual Variables Variables => Context.Get<Variables>()!;

    /// <summary>What the backend laid down for this run; null until loading has asked.</summary>
    public IReadOnlyDefs? Defs => Context.Get<IReadOnlyDefs>();

    public virtual IGameConfig GameConfig => Context.Get<IGameConfig>()!;

    public virtual IVersionNumberProvider VersionNumberProvider => Context.Get<IVersionNumberProvider>()!;

    public virtual ILogSender LogSender => Context.Get<ILogSender>()!;

    public virtual IApplicationEvents ApplicationEvents => Context.Get<IApplicationEvents>()!;

    /// <summary>
    /// Goes through the virtual Variables, so a subclass that overrides that one changes this
    /// answer too.
    /// </summary>
    public virtual bool IsCrossPlatformOn => Variables.IsCrossPlatformAllowed;
}
