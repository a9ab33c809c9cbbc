namespace Mercavia;

/// <summary>
/// A way to win that a rule set names. It watches a board and tells only that the match is won; who won is worked out at the match's end.
/// The same win can be told more than once.
/// </summary>
public interface IWinCondition : IDisposable;
