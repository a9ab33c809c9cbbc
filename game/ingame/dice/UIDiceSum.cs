/*
 * Puts the caller's text into the label that Build has set.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A number on ink.</summary>
public sealed partial class UIDiceSum : UIAnimatedWindowView
{
    Text _sum = null!;

    public void Show(string sum) => _sum.Content = sum;
}
