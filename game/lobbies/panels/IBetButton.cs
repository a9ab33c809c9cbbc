using Mercavia.Engine;

namespace Mercavia;

/// <summary>One of the stakes that a lobby offers.</summary>
public interface IBetButton
{
    /// <summary>The bet's place in its ladder.</summary>
    int Id { get; }

    /// <summary>It is the chosen one.</summary>
    bool IsActive { get; }

    /// <summary>The player can afford it.</summary>
    bool IsEnabled { get; }

    void SetToggleGroup(ToggleGroup group);

    void Select();

    void SelectWithoutEvent();

    /// <summary>Shows how many wait at a table with this stake.</summary>
    void SetPlayersCount(int count);

    /// <summary>So many play a match for this stake.</summary>
    void SetSeats(int count);

    /// <param name="fakeEnable">Lets it be pressed although it looks as if it couldn't.</param>
    void Enable(bool isEnabled, bool fakeEnable);

    void Release();
}
