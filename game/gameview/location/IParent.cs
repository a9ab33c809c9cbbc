using Mercavia.Engine;

namespace Mercavia;

/// <summary>Something below which others put their things.</summary>
public interface IParent
{
    Transform Transform { get; }
}

/// <summary>Cells lie below it.</summary>
public sealed class LocationParent : Component, IParent;

/// <summary>Pawns stand below it, or what goes with a pawn hangs there.</summary>
public sealed class CharactersParent : Component, IParent;
