/*
 * Gathers finger reports as they come and turns them into one list of touches a frame. Begin, Move
 * and End only queue; Update carries the fingers over as Resting, applies the queue to them, and
 * Now shows the result until the next Update. An ended finger stays listed for one frame, so that
 * readers can see its end.
 */
using System.Numerics;

namespace Mercavia.Engine;

/// <summary>All fingers on the screen. A pressed mouse is one of them, so that whoever listens to touches needs nothing else.</summary>
public sealed class Touches
{
    public const int MouseFinger = 0;

    readonly record struct Report(int Finger, Vector2 Position, bool Down, bool Up);

    readonly Queue<Report> _reports = new();
    readonly List<Touch> _now = new();

    public IReadOnlyList<Touch> Now => _now;

    public void Begin(int finger, Vector2 pixel) => _reports.Enqueue(new(finger, pixel, true, false));

    public void Move(int finger, Vector2 pixel) => _reports.Enqueue(new(finger, pixel, false, false));

    public void End(int finger, Vector2 pixel) => _reports.Enqueue(new(finger, pixel, false, true));

    internal void Update()
    {
        if (_now.Count == 0 && _reports.Count == 0)
            return;
        var before = _now.Where(touch => touch.Phase != TouchPhase.Ended).ToDictionary(touch => touch.Finger, touch => touch.Position);
        _now.Clear();
        foreach (var (finger, position) in before)
            _now.Add(new Touch(finger, TouchPhase.Resting, position, Vector2.Zero));
        // A finger shows one phase a frame: what follows its end, or its start, waits for the next.
        for (int i = _reports.Count; i > 0; i--)
        {
            var report = _reports.Dequeue();
            int at = _now.FindIndex(touch => touch.Finger == report.Finger);
            bool fresh = at >= 0 && _now[at].Phase is TouchPhase.Began or TouchPhase.Ended;
            if (at >= 0 && (_now[at].Phase == TouchPhase.Ended || (fresh && report.Up)) || (report.Down && at >= 0))
            {
                // Put back behind the reports counted at the start, so it isn't looked at again in
                // this frame. Begin and End arriving together give Began now and Ended in the next
                // frame.
                _reports.Enqueue(report);
                continue;
            }
            if (report.Down)
                _now.Add(new Touch(report.Finger, TouchPhase.Began, report.Position, Vector2.Zero));
            else if (at >= 0)
            {
                // Measured from the frame before: going from x 10 by way of 12 to 15 gives 5, not
                // 3.
                var start = before.GetValueOrDefault(report.Finger, _now[at].Position);
                var phase =
                    report.Up ? TouchPhase.Ended
                    : fresh ? TouchPhase.Began
                    : TouchPhase.Moved;
                _now[at] = new Touch(report.Finger, phase, report.Position, report.Position - start);
            }
        }
    }
}
