using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// Shows a jointed figure and plays its animations, one at a time. Its bones are objects below its own, so that things can hang on them.
/// </summary>
public sealed class Skeleton : Component, IAnimated
{
    readonly record struct Pose(Vector2 Place, float Angle, Vector2 Scale, float Opacity);

    Bone[] _bones = [];
    Pose[] _before = [];
    SceneObject? _root;
    Figure? _figure;
    string _skin = "",
        _layer = Drawing.DefaultLayer;
    int _order;
    float _mix,
        _mixed;
    ColorEffect? _effect;
    long _since = -1;

    /// <summary>What it shows. Another figure begins in its rest pose.</summary>
    public Figure? Figure
    {
        get => _figure;
        set
        {
            _figure = value;
            Current = null;
            _root?.Destroy();
            var joints = value?.Joints ?? [];
            _root = Object.AddChild("figure");
            _bones = new Bone[joints.Count];
            for (int i = 0; i < joints.Count; i++)
            {
                var parent = joints[i].Parent < 0 ? _root : _bones[joints[i].Parent].Object;
                _bones[i] = new Bone(parent.AddChild(joints[i].Name));
                _bones[i].SetEffect(_effect);
            }
            _before = new Pose[joints.Count];
            _mix = 0;
            SetOrder(_layer, _order);
            Advance(0);
        }
    }

    public IReadOnlyList<Bone> Bones => _bones;

    /// <summary>The pictures that the bones wear; the empty name is the figure's own look. An unknown one is logged.</summary>
    public string Skin
    {
        get => _skin;
        set
        {
            if (_figure?.HasSkin(value) == false)
                World.Log.Warning($"The figure of \"{Object.Name}\" has no skin \"{value}\".");
            _skin = value;
            Advance(0);
        }
    }

    /// <summary>How fast it plays; 0 freezes.</summary>
    public float TimeScale { get; set; } = 1;

    /// <summary>Recolours all its pictures.</summary>
    public ColorEffect? Effect
    {
        get => _effect;
        set
        {
            _effect = value;
            foreach (var bone in _bones)
                bone.SetEffect(value);
        }
    }

    /// <summary>The sorting layer of all its pictures.</summary>
    public string Layer
    {
        get => _layer;
        set => SetOrder(value, _order);
    }

    /// <summary>The order in the layer. Pictures that the figure puts before or behind others keep their distance to it.</summary>
    public int Order
    {
        get => _order;
        set => SetOrder(_layer, value);
    }

    /// <summary>A clip raised an event: its name and what it carries.</summary>
    public event Action<string, object?>? Raised;

    /// <summary>The animation that it shows, also when that has come to its end.</summary>
    public SkeletonTrack? Current { get; private set; }

    /// <summary>Plays an animation from its start in place of the current one. Null when the figure doesn't have it.</summary>
    public SkeletonTrack? Play(string animation, bool loop = false)
    {
        if (Make(animation, loop) is not { } next)
            return null;
        if (Current != null)
        {
            Current.Run.Stopped = true;
            (_mix, _mixed) = (_figure!.Mix, 0);
            for (int i = 0; i < _bones.Length; i++)
                _before[i] = new Pose(_bones[i].Place, _bones[i].Angle, _bones[i].Scale, _bones[i].Opacity);
        }
        _since = World.Clock.Frame;
        return Current = next;
    }

    /// <summary>Moves the pose on by hand; by 0 it shows at once what has just been set.</summary>
    public void Advance(float seconds)
    {
        if (_figure == null)
            return;
        seconds *= TimeScale;
        Current?.Run.Advance(seconds);
        Rest();
        Current?.Run.Show();
        Blend(seconds);
        foreach (var bone in _bones)
            bone.Settle();
        if (Current is not { } told)
            return;
        told.Run.MakeCalls();
        if (told.Run.Passed)
            World.Guard(told, static track => track.Complete());
    }

    protected override void OnEnable() => World.Animations.Add(this);

    protected override void OnDisable() => World.Animations.Remove(this);

    void IAnimated.Advance(float seconds)
    {
        bool fresh = _since == World.Clock.Frame;
        if (fresh || TimeScale != 0 && (_mixed < _mix || Current is { Run.Ended: false }))
            Advance(fresh ? 0 : seconds);
    }

    SkeletonTrack? Make(string animation, bool loop)
    {
        if (_figure?.Find(animation) is not { } clip)
        {
            World.Log.Warning($"\"{Object.Name}\" has no animation \"{animation}\".");
            return null;
        }
        var channels = new List<Channel>();
        foreach (var (field, keys) in clip.Fields)
        {
            int slash = field.IndexOf('/');
            var bone = Array.Find(_bones, b => slash > 0 && field.AsSpan(0, slash).SequenceEqual(b.Name));
            if (bone != null && Channel.Bind(new[] { bone }, field[(slash + 1)..], keys, World.Assets) is { } channel)
                channels.Add(channel);
            else
                World.Log.Warning($"Animation \"{animation}\" finds no \"{field}\" on \"{Object.Name}\".");
        }
        return new SkeletonTrack(
            new ClipRun(clip, channels, call => World.Guard(call, c => Raised?.Invoke(c.Name, c.Argument))) { Loops = loop }
        );
    }

    void Rest()
    {
        for (int i = 0; i < _bones.Length; i++)
        {
            var (bone, joint) = (_bones[i], _figure!.Joints[i]);
            bone.Place = joint.Place;
            bone.Angle = joint.Angle;
            bone.Scale = Vector2.One;
            bone.Opacity = 1;
            bone.Sprite = _figure.PictureOf(joint, _skin);
        }
    }

    /// <summary>Leads over from the pose in which the last change found the figure.</summary>
    void Blend(float seconds)
    {
        if (_mixed >= _mix)
            return;
        _mixed += seconds;
        float old = 1 - Math.Min(1, _mixed / _mix);
        for (int i = 0; i < _bones.Length; i++)
        {
            var (bone, before) = (_bones[i], _before[i]);
            bone.Place += (before.Place - bone.Place) * old;
            bone.Angle += (before.Angle - bone.Angle) * old;
            bone.Scale += (before.Scale - bone.Scale) * old;
            bone.Opacity += (before.Opacity - bone.Opacity) * old;
        }
    }

    void SetOrder(string layer, int order)
    {
        (_layer, _order) = (layer, order);
        for (int i = 0; i < _bones.Length; i++)
            _bones[i].SetOrder(layer, order + _figure!.Joints[i].Order);
    }
}
