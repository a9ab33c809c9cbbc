/*
 * Looks up the definition of a selected background and copies one of its text colours to the text.
 * The background is the first of the selection at start and when the colour number is set, and
 * after that the one each selection event names.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Colours the text on its object so that it can be read on the background that the player chose.</summary>
public sealed class TextColorFromBackground : Component
{
    ISelectedItemsProvider? _backgrounds;

    public enum ThemeColorNumber
    {
        FIRST = 0,
        SECOND = 1,
        THIRD = 2,
        PROFILE_VIEW = 3,
    }

    /// <summary>Which of the background's colours.</summary>
    public ThemeColorNumber ColorNumber
    {
        get;
        // Set before the start, it is only stored, as there is no provider yet; OnStart then
        // paints with it.
        set
        {
            field = value;
            Recolor();
        }
    }

    protected override void OnStart()
    {
        _backgrounds = Context.Instance.Get<ISelectedItemsProvider>("SelectedBackgroundProvider");
        _backgrounds?.ItemSelected += OnSelected;
        Recolor();
    }

    protected override void OnDestroy() => _backgrounds?.ItemSelected -= OnSelected;

    void OnSelected(int slot, string id) => Recolor(id);

    void Recolor()
    {
        // Without a provider, or with an empty selection, the text keeps its colour.
        if (_backgrounds is { Selection: [var id, ..] })
            Recolor(id);
    }

    void Recolor(string id)
    {
        if (Context.Instance.GetBackgroundDefinition(id) is not { } background)
        {
            World.Log.Error("Background definition is null");
            return;
        }
        // FIRST has no arm of its own: it takes the last one, as would a number outside the enum.
        Get<Text>()?.Color = ColorNumber switch
        {
            ThemeColorNumber.SECOND => background.SecondaryBackgroundTextColor,
            ThemeColorNumber.THIRD => background.ThirdBackgroundTextColor,
            ThemeColorNumber.PROFILE_VIEW => background.ProfileViewTextColor,
            _ => background.BackgroundTextColor,
        };
    }
}
