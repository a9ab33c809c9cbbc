/*
 * Shows a building through a single BuildingLevel borrowed from the pool. SetLevel sinks the
 * standing level first and puts the next one from its Disassembled event, or puts it at once when
 * none stands. Colour and darkening are remembered here, and Dress applies them to whichever level
 * is up.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A building that shows one of its levels at a time, in its owner's colour.</summary>
/// <param name="order">Drawing order of its cell.</param>
public sealed class BuildingView(BuildingsPool pool, BuildingData data, SceneObject container, int order) : IBuildingView
{
    BuildingLevel? _level;
    PlayerColor _color = PlayerColor.Undefined;
    bool _isDarkened;

    public event Action? Dissappeared;

    public int CurrentLevel { get; private set; } = -1;

    public PlayerColor PlayerColor
    {
        set
        {
            if (value == _color)
                return;
            _color = value;
            // With no level up the colour is only stored; Put uses it when it dresses the next
            // one.
            if (_level == null)
                return;
            Dress(_level);
            _level.Assemble();
        }
    }

    public bool IsDarkened
    {
        set
        {
            _isDarkened = value;
            _level?.SetDarkened(value);
        }
    }

    /// <summary>-1 takes it down. More than there are means the highest.</summary>
    public void SetLevel(int level)
    {
        // The cap comes before the comparison, so asking for more than the highest level while
        // that one stands changes nothing.
        if (Math.Min(level, data.MaxLevel) == CurrentLevel)
            return;
        if (_level == null)
        {
            Put(level);
            return;
        }
        // Needs no unsubscribing: Put returns this level to the pool, whose Rest call clears the
        // event.
        _level.Disassembled += () => Put(level);
        _level.Disassemble();
    }

    public void SetParent(SceneObject parent) => container.SetParent(parent, keepWorldPlace: false);

    public void Release()
    {
        Clear();
        container.Destroy();
        Dissappeared = null;
    }

    void Put(int level)
    {
        Clear();
        // Set before Dress, which reads it to choose the sprite. Anything below 0 becomes -1 and
        // leaves the place empty.
        CurrentLevel = Math.Clamp(level, -1, data.MaxLevel);
        if (CurrentLevel >= 0)
        {
            _level = pool.Take(container);
            _level.SetOrder(order);
            Dress(_level);
            _level.Assemble();
        }
        // Raised after each Put, also when nothing stood there before.
        Dissappeared?.Invoke();
    }

    void Clear()
    {
        if (_level != null)
            pool.Return(_level);
        _level = null;
    }

    void Dress(BuildingLevel level)
    {
        level.SetSprite(container.World.Assets.Load<Sprite>(data.GetSpriteName(CurrentLevel, _color)));
        level.SetDarkened(_isDarkened);
    }
}
