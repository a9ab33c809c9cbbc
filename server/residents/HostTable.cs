using Mercavia.Services;

namespace Mercavia.Server;

/// <summary>A table where people wait, with what residents want to know of it.</summary>
sealed class HostTable
{
    readonly GameModeSettings _mode;
    readonly List<RoomMember> _people;

    public HostTable(WaitingRoom room)
    {
        (Room, _mode) = (room, new GameModeSettings(room.Room.Properties));
        _people = [.. room.Members.Where(member => !member.IsResident)];
        // Who hasn't said that he plays may only be looking. But who wants to play with a friend needs one first.
        People = _people.Count(member => member.HasAgreed || IsForFriends);
    }

    public WaitingRoom Room { get; }

    public string Id => Room.Id;

    public int Stake => _mode.BetValue;

    public bool HasPartners => _mode.ModeTwoWithTwo;

    public bool IsForFriends => _mode.ModeWithFriend;

    public bool HasResident => _people.Count < Room.Members.Count;

    /// <summary>How many wait there.</summary>
    public int People { get; }

    /// <summary>All there are enough for a match, and play.</summary>
    public bool CanBegin => Room.Members.Count(member => member.HasAgreed) >= _mode.MinPlayersCountToStart;

    /// <summary>One or two residents wouldn't do for who is alone.</summary>
    public bool TakesFourStrangers => _mode.MinPlayersCountToStart == MatchmakingConst.MaxPlayersInGameRoom && !IsForFriends;

    /// <summary>
    /// Where a match takes four, residents come if they can fill the table, or not at all: one alone would only keep another pair away, or be missing
    /// elsewhere.
    /// </summary>
    public int Missing => TakesFourStrangers || IsForFriends && Room.Members.Count > 1 ? Room.Room.MaxPlayers - Room.Members.Count : 1;

    /// <summary>Nobody disturbs private tables. Who has a partner says when he waits for others.</summary>
    public bool IsOpen =>
        Room.Room.MaxPlayers > Room.Members.Count
        && Stake >= 0
        && (IsTournament || _mode.IsForChips && (!IsForFriends || Room.Members.Count == 1 || AwaitsPair));

    /// <summary>Two friends look for two others.</summary>
    public bool AwaitsPair => IsForFriends && Room.Room.Properties.GetValueOrDefault(MatchmakingConst.IsReady) is true;

    bool IsTournament => _mode is { Tournament: true, ModeWithBet: false, League: false };

    /// <summary>From how many residents each can win a stake, once one more is there: partners share what they win.</summary>
    public int Residents => HasPartners ? 1 : 1 + Room.Members.Count - _people.Count;

    /// <summary>Accounts of those who say that they play.</summary>
    public string[] Players => [.. _people.Where(member => member.HasAgreed).Select(member => member.UserId)];

    /// <summary>Whom residents come to: who hasn't said that he plays keeps them from nobody else.</summary>
    public string[] Hosts => Players is { Length: > 0 } players ? players : [.. _people.Select(member => member.UserId)];
}
