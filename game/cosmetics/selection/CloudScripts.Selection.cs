using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<Activation, ActivationReply> ActivateItem => new("ActivateItem");
}
