using Mercavia.Engine;

namespace Mercavia;

/// <summary>Which of his party's characters this player shows now; the lobbies step through them.</summary>
public interface IIconIdProvider
{
    /// <summary>He shows another one.</summary>
    event Action? Changed;

    string GetCurrentIconId();

    string GetPrevIconId();

    string GetNextIconId();

    /// <summary>Steps to one of the party.</summary>
    void Show(string iconId);
}

/// <summary>Begins with any of them, and stays with the place in the party, whoever stands there, also after the game's next start.</summary>
public sealed class CharacterIconIdProvider : IIconIdProvider
{
    readonly ISelectedItemsProvider _party;
    readonly IVariable<int> _shown;
    int _index;

    /// <param name="shown">Keeps the place; negative for none.</param>
    public CharacterIconIdProvider(World world, ISelectedItemsProvider party, IVariable<int> shown)
    {
        (_party, _shown) = (party, shown);
        if (shown.Value < 0)
            shown.Value = world.Random.Next(Math.Max(1, party.Selection.Count));
        _index = shown.Value;
        party.ItemSelected += (place, _) =>
        {
            if (place == _index)
                Changed?.Invoke();
        };
    }

    public event Action? Changed;

    public string GetCurrentIconId() => GetNewIconId(0);

    public string GetPrevIconId() => GetNewIconId(-1);

    public string GetNextIconId() => GetNewIconId(1);

    public void Show(string iconId)
    {
        int place = _party.Selection.ToList().IndexOf(iconId);
        if (place >= 0)
            GetNewIconId(place - _index);
    }

    /// <summary>Empty for an empty party.</summary>
    string GetNewIconId(int step)
    {
        var selection = _party.Selection;
        if (selection.Count == 0)
            return "";
        _index = (_index + step + selection.Count) % selection.Count;
        string icon = selection[_index];
        if (step != 0)
        {
            _shown.Value = _index;
            Changed?.Invoke();
        }
        return icon;
    }
}
