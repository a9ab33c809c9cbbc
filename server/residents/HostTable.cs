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

    public bool HasEnoughPeople => People >= _mode.MinPlayersCountToStart;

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

    /// <summary>Whom residents come to.</summary>
    /// <param name="barrier">He has just gone. Nor does whoever hasn't said that he plays keep them away any longer.</param>
    public string[] FindHosts(RoomMember? barrier) =>
        [.. _people.Where(member => barrier == null || member.HasAgreed && member != barrier).Select(member => member.UserId)];

    /// <summary>The last one there with whom residents play no more today, where they'd play with the others. Those would wait for ever with him.</summary>
    /// <param name="mayPlay">Whether residents play with an account for what is staked there.</param>
    public RoomMember? FindBarrier(Predicate<string> mayPlay)
    {
        if (_people.Count == 1)
            return null;
        // First of all goes who plays: else others could take turns at saying nothing, and keep him there. Residents come in spite of them.
        var rich = _people.OrderBy(member => member.HasAgreed).Where(member => !mayPlay(member.UserId)).ToList();
        // Who plays goes only for somebody else who does: a newcomer is company for him.
        return rich.Count == _people.Count
            ? null
            : rich.FindLast(member => !member.HasAgreed || _people.Except(rich).Any(other => other.HasAgreed));
    }
}
