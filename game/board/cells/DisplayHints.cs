namespace Mercavia;

/// <summary>Says whether a player's turns are told in a bubble at his panel.</summary>
public interface IDisplayHint
{
    bool IsVisible { get; }
}

/// <summary>Who plays on this client sees his windows and needs no bubble.</summary>
public sealed class DisplayHintDefault(Player player) : IDisplayHint
{
    public bool IsVisible => !player.IsLocalPerson;
}

/// <summary>The lesson has bubbles of its own.</summary>
public sealed class DisplayHintTutorial : IDisplayHint
{
    public bool IsVisible => false;
}
