/*
 * Describes the backend call with which ItemManagerActivator unpacks an owned item.
 */
using Mercavia.Services;

namespace Mercavia;

public static partial class CloudScripts
{
    public static CloudScript<ItemActivation, ActivationReply> ActivateItem => new("ActivateItem") { IsOrder = true };
}
