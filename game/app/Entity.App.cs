namespace Mercavia;

public partial class Entity
{
    public virtual Config Config => Context.Get<Config>()!;

    public virtual IConfig<TitleDataKeysConfig> TitleDataKeys => Context.Get<IConfig<TitleDataKeysConfig>>()!;

    public virtual IConfig<UserDataKeysConfig> UserDataKeys => Context.Get<IConfig<UserDataKeysConfig>>()!;

    public virtual Variables Variables => Context.Get<Variables>()!;

    public virtual bool IsCrossPlatformOn => Variables.IsCrossPlatformAllowed;
}
