namespace Mercavia;

/// <summary>Things that others made and the game contains, and the licence under which they stand.</summary>
public sealed record PackageCredit(IReadOnlyList<string> Names, string Licence, string Text);
