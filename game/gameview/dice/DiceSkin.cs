/*
 * Keeps a pool of dice under one parent, makes more when a throw needs them and hides them all
 * together. Faces are counted from the end: of six pictures, value 1 gives the sixth and 6 the
 * first.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The dice of one look. They are thrown again and again.</summary>
sealed class DiceSkin(DiceDefinition definition, SceneObject parent)
{
    readonly List<DieView> _dice = [];
    readonly Assets _assets = parent.World.Assets;

    /// <summary>The last picture is the ace.</summary>
    public Sprite? GetValue(int value) => _assets.Load<Atlas>(definition.DiceValuesPath)!.Sprites is var faces && value >= 1 && value <= faces.Count ? faces[^value] : null;

    public IReadOnlyList<DieView> GetDice(int count)
    {
        // With two dice made and three asked for, only one is added.
        while (_dice.Count < count)
        {
            var die = _assets.Load<Template>(DieView.TemplateName)!.Instantiate<DieView>(parent);
            die.Dress(_assets.Load<Atlas>(definition.DiceAnimationSpritesheetPath)!.Sprites, EffectOf(definition.TailEffect), EffectOf(definition.EndEffect));
            _dice.Add(die);
        }
        return _dice[..count];
    }

    public void HideDice() => _dice.ForEach(die => die.Hide());

    /// <summary>
    /// Without a name nothing is loaded.
    /// </summary>
    Template? EffectOf(string? name) => string.IsNullOrEmpty(name) ? null : _assets.Load<Template>(name);
}
