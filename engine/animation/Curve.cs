/*
 * Cuts the curve into short straight pieces, each stored with the length of way up to its end, and
 * looks places up by that length instead of the curve's own parameter, which keeps the speed even.
 * The table is made on the first call of At and again when the start differs from the last one.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>A smooth way through points (Catmull-Rom), passed at one speed.</summary>
sealed class Curve(IReadOnlyList<Vector3> points)
{
    /// <summary>Straight pieces between two points.</summary>
    const int Resolution = 10;

    (Vector3 Place, float Way)[]? _pieces;
    Vector3 _start;

    /// <summary>The place after a share of the way from a start through all points.</summary>
    public Vector3 At(Vector3 start, Vector3 end, float share)
    {
        if (_pieces == null || start != _start)
            _pieces = Cut(_start = start);
        float way = share * _pieces[^1].Way;
        int next = 1;
        while (next < _pieces.Length - 1 && _pieces[next].Way < way)
            next++;
        var (from, to) = (_pieces[next - 1], _pieces[next]);
        // Equal neighbouring points make pieces of no length, which would divide by zero.
        return to.Way > from.Way ? Vector3.Lerp(from.Place, to.Place, (way - from.Way) / (to.Way - from.Way)) : to.Place;
    }

    (Vector3, float)[] Cut(Vector3 start)
    {
        // The spline needs a neighbour beyond each end, so the nearest inner point is mirrored:
        // start 0 and first point 10 give -10.
        Vector3 Point(int i) =>
            i < 0 ? 2 * start - points[0]
            : i == 0 ? start
            : i <= points.Count ? points[i - 1]
            : 2 * points[^1] - Point(i - 2);
        var pieces = new (Vector3 Place, float Way)[points.Count * Resolution + 1];
        pieces[0] = (start, 0);
        for (int i = 1; i < pieces.Length; i++)
        {
            // Step 10 closes leg 0 with t = 1, step 11 opens leg 1 with t = .1, so each given
            // point is met exactly.
            int leg = (i - 1) / Resolution;
            float t = (i - leg * Resolution) / (float)Resolution;
            var (a, b, c, d) = (Point(leg - 1), Point(leg), Point(leg + 1), Point(leg + 2));
            var place = .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
            pieces[i] = (place, pieces[i - 1].Way + Vector3.Distance(pieces[i - 1].Place, place));
        }
        return pieces;
    }
}
