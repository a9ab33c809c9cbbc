/*
 * Fills itself once, on construction, from ranges of skin numbers and one extra key.
 */
using System.Globalization;

namespace Mercavia;

/// <summary>What the backend calls the numbered skins: "205" is "Item_205" there.</summary>
public sealed class SkinItemsProductMap : Dictionary<string, string>
{
    const int AfterConsoles = 367;

    public SkinItemsProductMap()
    {
        // Both ends are included, so (100, 101) adds two keys. Ranges must not overlap, because
        // adding a key twice throws.
        foreach (var (first, last) in new[] { (100, 101), (200, 250), (252, 781), (1000, 1002), (1100, 1102) })
            for (int id = first; id <= last; id++)
            {
                Add(id.ToString(CultureInfo.InvariantCulture));
                if (id == AfterConsoles)
                    Add("367_Consoles");
            }
    }

    void Add(string id) => Add(id, "Item_" + id);
}
