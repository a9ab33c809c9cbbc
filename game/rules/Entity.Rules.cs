/*
 * Looks the CardsCatalog up in the context at each read.
 */
namespace Mercavia;

public partial class Entity
{
    public virtual CardsCatalog CardsCatalog => Context.Get<CardsCatalog>()!;
}
