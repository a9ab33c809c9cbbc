using System.Numerics;

namespace Mercavia.Engine;

/// <summary>
/// How a jointed figure is made: bones that hang on each other, each with a picture or none, the skins it can wear, and its
/// animations. One figure serves any number of <see cref="Skeleton"/>s. Clips name a bone's fields as "head/Angle".
/// </summary>
public sealed class Figure
{
    internal sealed record Joint(string Name, int Parent, Vector2 Place, float Angle, Sprite? Sprite, int Order);

    readonly List<Joint> _joints = new();
    readonly List<AnimationClip> _clips = new();
    readonly Dictionary<string, Dictionary<string, Sprite?>> _skins = new();

    internal IReadOnlyList<Joint> Joints => _joints;

    /// <summary>Seconds in which one animation turns into another.</summary>
    public float Mix { get; set; }

    /// <summary>Adds a bone below another, or the first.</summary>
    /// <param name="x">To the right from the parent's joint.</param>
    /// <param name="y">Up from the parent's joint.</param>
    /// <param name="order">Bones of a higher order are drawn over the others; of equal ones the parent comes first.</param>
    public Figure Bone(string name, string? parent, float x, float y, Sprite? sprite = null, float angle = 0, int order = 0)
    {
        int above = parent == null ? -1 : IndexOf(parent);
        _joints.Add(new Joint(name, above, new Vector2(x, y), angle, sprite, order));
        return this;
    }

    /// <summary>Gives a bone another picture, or none, in one skin.</summary>
    public Figure Skin(string skin, string bone, Sprite? sprite)
    {
        if (!_skins.TryGetValue(skin, out var pictures))
            _skins[skin] = pictures = new();
        pictures[_joints[IndexOf(bone)].Name] = sprite;
        return this;
    }

    public Figure Add(AnimationClip clip)
    {
        _clips.Add(clip);
        return this;
    }

    public AnimationClip? Find(string clip) => _clips.Find(c => c.Name == clip);

    internal Sprite? PictureOf(Joint joint, string skin) =>
        _skins.TryGetValue(skin, out var pictures) && pictures.TryGetValue(joint.Name, out var sprite) ? sprite : joint.Sprite;

    internal bool HasSkin(string skin) => skin.Length == 0 || _skins.ContainsKey(skin);

    int IndexOf(string bone)
    {
        int at = _joints.FindIndex(joint => joint.Name == bone);
        return at >= 0 ? at : throw new ArgumentException($"The figure has no bone \"{bone}\" yet.");
    }
}
