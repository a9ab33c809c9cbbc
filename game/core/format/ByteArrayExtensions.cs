namespace Mercavia;

/// <summary>For buffers that were longer than what was written into them.</summary>
public static class ByteArrayExtensions
{
    /// <summary>A copy that ends with the last byte other than 0.</summary>
    public static byte[] NoEndNullsByteArray(this byte[] bytes) => bytes.AsSpan().TrimEnd((byte)0).ToArray();
}
