/*
 * Keeps one current level and one material, and swaps them as level, colour or light change.
 * SetLevel waits for the old level to come down before Put brings the new one, while Stack
 * replaces it at once. Put releases the old level, borrows the next through levelBuilders, hangs
 * it in the container, then dresses, paints and assembles it. Subclasses override Dress to supply
 * pictures.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>A building that shows one of its levels at a time.</summary>
/// <param name="materialProvider">Gives what paints it in a colour.</param>
/// <param name="levelBuilders">Lend the levels, the lowest first.</param>
public abstract class BuildingViewBase(
    IBuildingContainer container,
    Func<PlayerColor, IBuildingMaterial> materialProvider,
    IReadOnlyList<Func<IBuildingLevel>> levelBuilders
) : IBuildingView
{
    /// <summary>
    /// Never null: EmptyBuilding stands in while there is nothing to show.
    /// </summary>
    IBuildingLevel _currentLevel = new EmptyBuilding();
    IBuildingMaterial _material = new NoMaterial();

    public event Action? Dissappeared;

    public int CurrentLevel => _currentLevel.Level;

    public PlayerColor PlayerColor
    {
        set
        {
            if (value == _material.Color)
                return;
            // Darkening lives in the material, so it has to be carried over to the new one.
            bool isDarkened = _material.IsDarkened;
            _material = materialProvider(value);
            _material.IsDarkened = isDarkened;
            // Dress goes before SetMaterial, because DisplayedBuilding2D combines the effect with
            // the mask that Dress has just given it.
            Dress(_currentLevel, value);
            _currentLevel.SetMaterial(_material);
            _currentLevel.Assemble();
        }
    }

    public bool IsDarkened
    {
        set
        {
            _material.IsDarkened = value;
            // Levels read the effect only when handed the material, so it is handed over again.
            _currentLevel.SetMaterial(_material);
        }
    }

    /// <summary>
    /// Five builders give 4; an empty list gives -1, which Put takes as no building.
    /// </summary>
    protected int MaxBuildingLevel => levelBuilders.Count - 1;

    public virtual void SetLevel(int level)
    {
        if (level == CurrentLevel)
            return;
        var before = _currentLevel;
        // Subscribed before Disassemble, in case the event is raised within that call. The handler
        // keeps hold of the old level, since Put replaces the field.
        before.Disassembled += Change;
        before.Disassemble();

        void Change()
        {
            before.Disassembled -= Change;
            Put(Math.Min(level, MaxBuildingLevel));
            Dissappeared?.Invoke();
        }
    }

    public void Stack(int level)
    {
        if (level == CurrentLevel)
            return;
        // A standing building grows from its present form; an empty place gets the full rise.
        Put(Math.Min(level, MaxBuildingLevel), onTop: CurrentLevel >= 0);
        Dissappeared?.Invoke();
    }

    public void Release()
    {
        // Before the container, since a released level leaves its parent and so isn't destroyed
        // with it.
        _currentLevel.Release();
        container.Release();
        Dissappeared = null;
    }

    public void SetParent(SceneObject parent) => container.Transform.Object.SetParent(parent, keepWorldPlace: false);

    /// <summary>Gives a level its pictures and its place.</summary>
    protected virtual void Dress(IBuildingLevel level, PlayerColor color) { }

    void Put(int level, bool onTop = false)
    {
        _currentLevel.Release();
        _currentLevel = level >= 0 ? new BuildingWithLevel(levelBuilders[level](), level) : new EmptyBuilding();
        if (_currentLevel.Transform is { } place)
            container.Add(place);
        Dress(_currentLevel, _material.Color);
        _currentLevel.SetMaterial(_material);
        _currentLevel.Assemble(onTop);
    }
}
