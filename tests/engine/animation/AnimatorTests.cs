/*
 * Checks that an Animator poses a scene object, its child and its components from clips, and moves
 * between named states. The constructor builds a house with a flag, a Building and an Animator,
 * and xUnit makes a new instance for each test, so no world is shared. A test adds clips or
 * states, lets time pass through World.Step and then compares pose, state and heard calls. Flags
 * and triggers take effect in a following step, so the order of setting and stepping matters.
 */
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia.Tests.Engine;

public sealed class AnimatorTests : IDisposable
{
    enum Mood
    {
        Calm,
        Glad,
    }

    /// <summary>
    /// Clips reach the members here by name, private ones included, so renaming Growth, OnAssembled
    /// or OnMood breaks the strings in the clips.
    /// </summary>
    sealed class Building : Component
    {
        public readonly List<string> Heard = new();

        float Growth { get; set; }

        public float Shown => Growth;

        /// <summary>
        /// Writes down Growth as it stands at the moment of the call, which shows whether keys or
        /// calls come first within a step.
        /// </summary>
        void OnAssembled() => Heard.Add($"assembled {Growth}");

        void OnMood(Mood mood) => Heard.Add(mood.ToString());
    }

    readonly World _world = new();
    readonly Building _building;
    readonly Animator _animator;

    public AnimatorTests()
    {
        var house = new SceneObject(_world, "house");
        house.AddChild("flag").Add<SpriteRenderer>();
        _building = house.Add<Building>();
        _animator = house.Add<Animator>();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Time passes in steps of a twentieth of a second, rounded to a whole number of them: Run(.25)
    /// makes five.
    /// </summary>
    void Run(double seconds)
    {
        for (int i = 0; i < (int)Math.Round(seconds * 20); i++)
            _world.Step(.05);
    }

    [Fact]
    public void A_clip_moves_fields_and_calls_methods_when_their_time_has_come()
    {
        _animator.Add(
            "Build",
            new AnimationClip("build")
                .Keys("Growth", new(0, 0), new(1, 1))
                .Keys("LocalPosition.Y", new(0, 8), new(1, 0, Eases.OutQuad))
                .Keys("flag/Color", new(0, "#000000"), new(.5f, "#c80000"))
                .Call(.5f, "OnMood", "Glad")
                .Call(1, "OnAssembled")
        );
        // The clip has keys for Y alone, so this X of 3 must survive.
        _building.Transform.LocalPosition = new Vector3(3, 0, 0);
        // A step of no length starts the clip at 0, so that the next half second ends exactly at
        // .5.
        _world.Step(0);
        Run(.5);
        Assert.Equal(.5f, _building.Shown, 3);
        // OutQuad has covered .75 of the way at half time, so Y is 8 - 8 * .75 = 2.
        Assert.True(Vector3.Distance(new Vector3(3, 2, 0), _building.Transform.LocalPosition) < 1e-4f);
        Assert.Equal(new SKColor(200, 0, 0), _building.Object.Child("flag")!.Get<SpriteRenderer>()!.Color);
        Run(2);
        // Growth is already 1 when OnAssembled is called at the same moment, so keys are applied
        // before calls. The clip doesn't loop, hence one call of each.
        Assert.Equal(["Glad", "assembled 1"], _building.Heard);
        Assert.True(_animator.Ended);
    }

    [Fact]
    public void Flags_and_triggers_lead_from_state_to_state()
    {
        AnimationClip Clip(string name, float length) => new AnimationClip(name).Lasting(length);
        _animator
            .Add("Hidden", Clip("hidden", 0))
            .Add("Showing", Clip("show", 1))
            .Add("Hiding", Clip("hide", .5f), speed: 2)
            .When("Shown", "Hidden", "Showing")
            .When("Hide", null, "Hiding")
            .When("Shown", "Hiding", "Hidden", value: false);
        Run(.1);
        _animator["Shown"] = true;
        Run(.05);
        Assert.Equal("Showing", _animator.Current);
        Assert.False(_animator.Ended);
        Run(1.05);
        Assert.True(_animator.Ended);
        _animator.Pull("Hide");
        // Pulling alone changes nothing; the state is left in the step that follows.
        Assert.Equal("Showing", _animator.Current);
        Run(.05);
        Assert.Equal("Hiding", _animator.Current);
        Run(.25);
        Assert.True(_animator.Ended);
        // Hiding has ended, yet it is left only now, because its way out asks for the flag to be
        // false.
        _animator["Shown"] = false;
        Run(.05);
        Assert.Equal("Hidden", _animator.Current);
    }

    [Fact]
    public void Disabled_it_keeps_the_pose_and_a_state_can_begin_again()
    {
        _animator.Add("Turn", new AnimationClip("turn").Keys("LocalRotation", new(0, 0), new(1, 90)).Call(0, "OnAssembled").Looping());
        _world.Step(0);
        Run(.25);
        _animator.Enabled = false;
        Run(1);
        Assert.Equal(22.5f, _building.Transform.LocalRotation, 2);
        _animator.Enabled = true;
        // Play goes on from .25, not from the second spent disabled: .5 * 90 = 45.
        Run(.25);
        Assert.Equal(45, _building.Transform.LocalRotation, 2);
        _animator.Play("Turn");
        Run(.05);
        Assert.Equal(4.5f, _building.Transform.LocalRotation, 2);
        // One call at the first start and one at Play; enabling it again adds none.
        Assert.Equal(2, _building.Heard.Count);
        // From .05 to 2.05 the loop passes its beginning twice, which makes four calls.
        Run(2);
        Assert.Equal(4, _building.Heard.Count);
    }

    [Fact]
    public void Designers_write_clips_as_json()
    {
        string folder = Directory.CreateTempSubdirectory().FullName;
        File.WriteAllText(
            Path.Combine(folder, "hop.json"),
            """{"length": 2, "keys": {"LocalPosition": [[0, [0, 0, 0]], [1, [4, 2, 0], "outQuad"]]}, "calls": [[0.5, "OnMood", "glad"]]}"""
        );
        using var world = new World(new WorldOptions { ContentFolder = folder });
        var clip = world.Assets.Load<AnimationClip>("hop")!;
        var pawn = new SceneObject(world, "pawn");
        var heard = pawn.Add<Building>().Heard;
        pawn.Add<Animator>().Add("Hop", clip);
        world.Step(0);
        world.Step(.5);
        // One step of .5 gives .75 of the way by outQuad: 4 * .75 = 3 and 2 * .75 = 1.5.
        Assert.Equal(new Vector3(3, 1.5f, 0), pawn.Transform.LocalPosition);
        // The written length of 2 holds although the last key is at 1, and "glad" finds Glad in
        // spite of its small letter.
        Assert.Equal((2, "Glad"), (clip.Length, Assert.Single(heard)));
    }
}
