namespace Mercavia.Services;

/// <summary>What the members of a room say to each other, and how much each may still say. Whoever calls it holds the room's lock.</summary>
sealed class RoomTalk(Room room)
{
    const int MaxKeptOfMember = 4;

    /// <summary>In bytes. Everybody hears it who comes in.</summary>
    const int MaxKeptLength = 4096;

    /// <summary>Whose voices somebody may choose.</summary>
    const int MaxVoiceGroups = 8;

    readonly List<Letter> _kept = [];

    // Of all who ever sat here, by whatever lines.
    readonly Dictionary<string, SpeechLimits> _limits = [];

    /// <summary>What newcomers hear, too, for as long as its sender has a seat.</summary>
    public IReadOnlyList<Letter> Kept => _kept;

    /// <summary>Who ever sat here.</summary>
    public IReadOnlyCollection<string> Speakers => _limits.Keys;

    /// <summary>What the members last said of themselves.</summary>
    public IEnumerable<Letter> Cards => _kept.Where(IsCard);

    static bool IsCard(Letter kept) => kept.Message is EventSent { Code: MatchProtocol.Card };

    static bool IsOf(Letter kept, RoomSeat sender) => ((EventSent)kept.Message).Sender == sender.Number;

    /// <summary>He has said who he is, whatever others make of it.</summary>
    public bool HasCard(RoomSeat seat) => Cards.Any(card => IsOf(card, seat));

    /// <summary>What a member says of his looks.</summary>
    public object? FindCard(RoomSeat seat) => (Cards.FirstOrDefault(card => IsOf(card, seat))?.Message as EventSent)?.Content;

    public void Keep(Letter letter) => _kept.Add(letter);

    /// <summary>He has lost his seat.</summary>
    public void Forget(RoomSeat seat) => _kept.RemoveAll(kept => IsOf(kept, seat));

    /// <summary>He has sat here before this process began.</summary>
    public void Know(string userId) => LimitsOf(userId);

    SpeechLimits LimitsOf(string userId)
    {
        if (!_limits.TryGetValue(userId, out var limits))
            _limits[userId] = limits = new(room.Context.Clock);
        return limits;
    }

    /// <summary>
    /// False when the user has said more than any game would. Who comes, goes and changes makes the host's game answer: it may say as much more.
    /// </summary>
    public bool Allow(string userId, int length)
    {
        bool isAllowed = LimitsOf(userId).Words.Take(length);
        if (isAllowed && room.Master is { } host && host.UserId != userId)
            LimitsOf(host.UserId).Words.Give(length);
        return isAllowed;
    }

    /// <summary>False when the sender has to go.</summary>
    public bool Say(RoomSeat sender, SendEvent sent)
    {
        var phase = room.Phase;
        if (!phase.MaySay(sender, sent))
            return true;
        int chance = sent.Code == MatchProtocol.Decision ? room.Context.Draw() : 0;
        var letter = room.Number(new EventSent(sender.Number, sent.Code, sent.Content, Math.Clamp(sent.Seen, 0, room.LastPlace), chance));
        if (letter.Bytes.Length > MatchProtocol.FindMost(sent.Code))
            return false;
        // Too much talk isn't told, and costs nobody his line.
        bool isTalk = !MatchProtocol.IsDeciding(sent.Code, room.Table.State);
        if (isTalk ? !LimitsOf(sender.UserId).Talk.Take(letter.Bytes.Length) : !Allow(sender.UserId, letter.Bytes.Length))
            return isTalk;
        if (!phase.TakeDown(sender, sent, letter))
            return false;
        bool isCard = sent.Code == MatchProtocol.Card;
        if (isCard)
            _kept.RemoveAll(kept => IsCard(kept) && IsOf(kept, sender));
        if (isCard || sent.Keep && letter.Bytes.Length <= MaxKeptLength && _kept.Count(kept => IsOf(kept, sender)) < MaxKeptOfMember)
            _kept.Add(letter);
        var receivers = MatchProtocol.Correct(sent.Code, sent.Receivers);
        foreach (var other in room.Seats)
            if (
                receivers == EventReceivers.All
                || receivers == EventReceivers.Others && other != sender
                || receivers == EventReceivers.Master && other == room.Master
            )
                other.Peer?.Send(letter);
        phase.OnSaid(sender, sent);
        if (isCard)
            phase.Heed();
        return true;
    }

    public void Choose(RoomPeer peer, ChooseVoiceGroups choice) =>
        (peer.VoiceGroups, peer.Friends) = (
            [.. choice.Groups.Take(MaxVoiceGroups)],
            [.. room.Seats.Select(seat => seat.UserId).Intersect(choice.Friends)]
        );

    /// <summary>False when the speaker has to go.</summary>
    public bool Speak(RoomPeer speaker, SendVoice voice)
    {
        if (!LimitsOf(speaker.UserId).Speech.Take(voice.Frame.Length))
            return false;
        var letter = new Letter(new VoiceSent(speaker.Number, voice.Frame));
        foreach (var seat in room.Seats)
            if (
                seat.Peer is { } peer
                && peer != speaker
                && (voice.Group == 0 || peer.VoiceGroups.Contains(voice.Group) && speaker.Friends.Contains(seat.UserId))
            )
                peer.Say(letter);
        return true;
    }
}
