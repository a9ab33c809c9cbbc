using Mercavia.Engine;

namespace Mercavia;

/// <summary>Options that can't be changed at a table, or in a match. Whoever is led away meanwhile can change them again.</summary>
public sealed class OptionLocks(Func<bool> isPlaying)
{
    readonly List<Action> _locks = [];

    public bool IsPlaying => isPlaying();

    public void Add(Selectable control, Func<bool> isFree) => Add(isFree, isOpen => control.Interactable = isOpen);

    public void Add(Func<bool> isFree, Action<bool> open)
    {
        bool isOpen = isFree();
        open(isOpen);
        _locks.Add(() =>
        {
            if (isFree() != isOpen)
                open(isOpen = !isOpen);
        });
    }

    public void Update() => _locks.ForEach(static each => each());
}
