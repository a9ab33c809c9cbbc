namespace Mercavia.Engine;

/// <summary>How far a motion has come, 0 to 1 and now and then beyond, after a share of its time. <see cref="Eases"/> has the usual ones.</summary>
public delegate float Ease(float share);
