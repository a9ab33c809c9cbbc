namespace Mercavia.Engine;

/// <summary>A line of options: name and explanation on the left, the control on the right.</summary>
public sealed class Setting : Component
{
    public Text Title { get; private set; } = null!;

    public Text Line { get; private set; } = null!;

    /// <summary>The sign before the name, if it has one.</summary>
    public Icon? Icon { get; private set; }

    /// <summary>Holds the control.</summary>
    public SceneObject Control { get; private set; } = null!;

    internal void Build(Phrase name, Phrase line, Picture icon)
    {
        var row = Object.Add<RowLayout>();
        (row.Alignment, row.Spacing, row.Padding) = (Alignment.Left, Space.Normal, new Padding(Space.Tight, 0));
        if (!icon.IsNone)
            Icon = Kit.Icon(Object, icon, 38, Glaze.Sea.Base);
        var texts = Object.AddRect("Texts");
        texts.Add<LayoutElement>().FlexibleWidth = 1;
        texts.Add<ColumnLayout>().Alignment = Alignment.Left;
        Title = Kit.Text(texts, TextStyle.Strong, name);
        Line = Kit.Text(texts, TextStyle.Small, line);
        Line.Object.Active = !line.IsEmpty;
        Control = Object.AddRect("Control");
        var controls = Control.Add<RowLayout>();
        (controls.Alignment, controls.Spacing) = (Alignment.Right, Space.Small);
    }
}
