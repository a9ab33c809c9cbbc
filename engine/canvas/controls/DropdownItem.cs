namespace Mercavia.Engine;

/// <summary>What can be chosen in a <see cref="Dropdown"/>.</summary>
public sealed record DropdownOption(string Text, Sprite? Picture = null);

/// <summary>A row of an open drop-down list; it stands on the root of the row's template.</summary>
public sealed class DropdownItem : Component
{
    public Toggle? Toggle { get; set; }

    public Text? Label { get; set; }

    public Image? Picture { get; set; }
}
