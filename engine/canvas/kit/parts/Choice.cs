/*
 * Draws a sheet whose look follows the button's state, with free content in Body and a tick over
 * the upper right corner. Setting Chosen shows or hides the tick and updates the state, from which
 * ChoiceLook picks its colours and the handler in Build the opacity of Body. Build must run before
 * Chosen is set, because the setter needs the tick.
 */
using SkiaSharp;

namespace Mercavia.Engine;

/// <summary>One of several things to choose from, with anything on it.</summary>
public sealed class Choice : Button
{
    Surface _tick = null!;

    /// <summary>Holds what stands on the sheet.</summary>
    public SceneObject Body { get; private set; } = null!;

    public bool Chosen
    {
        get;
        set
        {
            // Stored before UpdateState, so that OwnState already answers with the new value.
            field = value;
            _tick.Object.Active = value;
            UpdateState();
        }
    }

    protected override ControlState OwnState => Chosen ? ControlState.Selected : ControlState.Rest;

    internal void Build()
    {
        // Only these three flags reach the look; states that differ in others give equal records.
        StateSkin.On(
            Object,
            static state => new ChoiceLook(state & (ControlState.Selected | ControlState.Disabled | ControlState.Hover)),
            Radius.Button
        );
        Body = Object.AddRect("Body");
        Body.Rect.Fill();
        var body = Body.Add<OpacityGroup>();
        // What is chosen for good keeps its colours.
        StateChanged += state =>
            body.Opacity = (state & (ControlState.Disabled | ControlState.Selected)) == ControlState.Disabled ? Kit.OffOpacity : 1;
        _tick = Kit.Surface(Object, new TileLook(Glaze.Leaf, 25, Edge.Small, Gloss: false)).At(1, 0, 10, -14, 50, 50);
        _tick.TakesHits = false;
        Kit.Icon(_tick.Object, Symbol.CheckBold, 28, SKColors.White).At(.5f, .5f, 0, -2);
        Chosen = false;
    }

    sealed record ChoiceLook(ControlState State) : Look
    {
        public override float Reach => 34;

        public override void Draw(SKCanvas canvas, SKRect area)
        {
            // Disabled alone is off, grey; disabled and selected is done, which stays white with a
            // green line and loses the sun rim.
            bool chosen = State.HasFlag(ControlState.Selected),
                off = State.HasFlag(ControlState.Disabled) && !chosen,
                done = State.HasFlag(ControlState.Disabled) && chosen;
            if (chosen && !done)
            {
                // Painted before the sheet, so only a band 4 wide stays visible; the radius grows
                // by the same 4 to keep the corners parallel.
                var rim = area.Grown(4);
                canvas.Shadow(rim, Radius.Panel, new Shadow(6, 8, .15f));
                canvas.Box(rim, Radius.Button + 4, Brush.Down(rim.Top, rim.Bottom, Glaze.Sun.Light, Glaze.Sun.Base));
            }
            canvas.Box(
                area,
                Radius.Button,
                off ? Glaze.Slate.Light
                    : State.HasFlag(ControlState.Hover) ? Paper.Warm
                    : SKColors.White
            );
            if (!chosen || done)
                canvas.Line(
                    area,
                    Radius.Button,
                    off ? Glaze.Slate.Base
                        : done ? Glaze.Leaf.Light
                        : Paper.Line,
                    3
                );
        }
    }
}
