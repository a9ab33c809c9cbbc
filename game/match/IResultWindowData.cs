namespace Mercavia;

/// <summary>What the result window shows.</summary>
public interface IResultWindowData;
