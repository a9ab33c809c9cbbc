using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A die in a match or in a preview: it flies, tumbles and shows what it fell on.</summary>
public interface IDieView
{
    Transform Transform { get; }

    /// <summary>The pictures of tumbling. Without any it keeps its old ones.</summary>
    void SetSpritesToAnimator(IReadOnlyList<Sprite> sprites);

    /// <summary>What it leaves behind; null for nothing.</summary>
    void SetTail(Template? template);

    /// <summary>What happens where it lands; null for nothing.</summary>
    void SetEndEffect(Template? template);

    void SetSprite(Sprite? sprite);

    void SetScale(float scale);

    /// <summary>It stays where it is in the world.</summary>
    void SetParent(SceneObject parent);

    void PlayEndEffect();

    void StopEndEffect();

    void PlayTailEffect();

    void StopTailEffect();

    /// <summary>Shows it, tumbling.</summary>
    void Throw();

    /// <summary>It lies still.</summary>
    void Stop();

    /// <param name="position">In the world.</param>
    void SetPosition(Vector3 position);

    /// <summary>Adds a whole flight to what is shown.</summary>
    /// <param name="startTime">On the timeline's clock.</param>
    void Throw(DiceData data, ITimeline timeline, double startTime);

    void Hide();

    void Release();

    void SetSortingOrder(string layer, int order);
}
