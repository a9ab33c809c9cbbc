using Mercavia.Services;

namespace Mercavia;

/// <summary>
/// Tells from what others say of their boards whether this client's has gone wrong: most of them are right. Where as many differ as agree,
/// the master is right, and he himself believes each of the others. But nobody is believed twice: two could spoil the match for a third.
/// </summary>
sealed class BoardVote(IRoomSettings room, GameplayMessaging messages)
{
    // An answer has the question in its upper half and the hash in its lower one.
    const int HashBits = 0xFFFF;

    /// <summary>Questions to which answers may still come.</summary>
    const int MaxQuestions = 20;

    readonly List<(int Answer, HashSet<string> Others)> _questions = [];
    readonly HashSet<string> _believed = [];

    // This client has asked, and its own question hasn't come back yet.
    bool _isAsking;

    // Those with clients of their own.
    IEnumerable<RoomPlayerInfo> Players =>
        room.RoomPlayersSettings.RoomPlayerInfos.Where(seat => seat.State == PlayerState.Connected && seat.OwnerId.IsNullOrEmpty());

    /// <summary>Lets all clients compare their boards at the same point of the messages.</summary>
    /// <param name="number">Any one: it tells the answers to this question from those to others.</param>
    public void Ask(int number)
    {
        if (!_isAsking && Players.Any(player => player.Id != room.MyPlayerId))
            _isAsking = messages.SendEvent(MessageCode.RequestBoardHash, number, EventReceivers.All);
    }

    /// <summary>Tells the others what this board is like. A question that is much like an earlier one takes its place.</summary>
    public void Reply(BoardQuestion question, int boardHash)
    {
        if (question.Sender == room.MyPlayerId)
            _isAsking = false;
        int answer = question.Number & ~HashBits | boardHash & HashBits;
        _questions.RemoveAll(earlier => IsSame(earlier.Answer, answer));
        _questions.Add((answer, []));
        if (_questions.Count > MaxQuestions)
            _questions.RemoveAt(0);
        messages.SendEvent(MessageCode.ResponseBoardHash, answer, EventReceivers.Others);
    }

    public bool IsOutvoted(BoardAnswer told)
    {
        var (sender, answer) = told;
        var players = Players.ToList();
        // Whoever goes and comes back has another id, and is the same.
        string? FindUser(string? id) => players.Find(player => player.Id == id) is { } player ? player.RTMultiplayerUserID ?? id : null;
        var question = _questions.Find(question => IsSame(question.Answer, answer));
        if (question.Others == null || question.Answer == answer || FindUser(sender) is not { } user || !question.Others.Add(user))
            return false;
        int against = 2 * question.Others.Count - players.Count;
        string? witness = against > 0 || room.MasterClientId == room.MyPlayerId ? user : FindUser(room.MasterClientId);
        return against >= 0 && witness != null && question.Others.Contains(witness) && _believed.Add(witness);
    }

    /// <summary>This client has another board now.</summary>
    public void Clear()
    {
        _questions.Clear();
        _isAsking = false;
    }

    static bool IsSame(int one, int other) => (one & ~HashBits) == (other & ~HashBits);
}
