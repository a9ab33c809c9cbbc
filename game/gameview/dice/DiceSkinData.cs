using Mercavia.Engine;

namespace Mercavia;

/// <summary>The dice of one look. They are thrown again and again.</summary>
public sealed class DiceSkinData(World world, DiceDefinition definition, SceneObject parent)
{
    readonly List<IDieView> _viewsList = [];

    /// <summary>Pictures of a tumbling die.</summary>
    public IReadOnlyList<Sprite> AnimationsArray { get; } = world.Assets.Load<Atlas>(definition.DiceAnimationSpritesheetPath)!.Sprites;

    /// <summary>The ace is the last in its file.</summary>
    IReadOnlyList<Sprite> ValuesArray { get; } = [.. world.Assets.Load<Atlas>(definition.DiceValuesPath)!.Sprites.Reverse()];

    /// <summary>Null for a number that no die has.</summary>
    public Sprite? GetValue(int value) => ValuesArray.ElementAtOrDefault(value - 1);

    public IReadOnlyList<IDieView> GetDice(int count)
    {
        while (_viewsList.Count < count)
        {
            var die = world.Assets.Load<Template>(DieView.TemplateName)!.Instantiate<IDieView>(parent);
            die.SetSpritesToAnimator(AnimationsArray);
            die.SetEndEffect(Find(definition.EndEffect));
            die.SetTail(Find(definition.TailEffect));
            die.Hide();
            _viewsList.Add(die);
        }
        return _viewsList[..count];
    }

    public void HideDice() => _viewsList.ForEach(die => die.Hide());

    public void Release() => _viewsList.ForEach(die => die.Release());

    Template? Find(string? effect) => string.IsNullOrEmpty(effect) ? null : world.Assets.Load<Template>(effect);
}
