namespace Mercavia;

/// <summary>The fields of a record whose type isn't known when the code is written.</summary>
interface IWireRecord
{
    IEnumerable<KeyValuePair<string, object?>> Fields(object record);
}
