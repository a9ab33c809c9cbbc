namespace Mercavia.Services;

/// <summary>Somebody who is at home elsewhere, as a lobby tells of him.</summary>
/// <param name="Member">With a number of this lobby.</param>
sealed record Shown(RoomMember Member, SeatedPlayer Player);

/// <summary>Somebody whom the service seats, as the others see him.</summary>
/// <param name="Word">What he says of himself, and whom he avoids.</param>
/// <param name="Card">As <see cref="MatchProtocol.Card"/> has it.</param>
sealed record SeatedPlayer(Company.Guest Word, string NickName, bool IsResident, object? Card)
{
    public string UserId => Word.UserId;

    /// <summary>Nobody sits with people whom he avoids.</summary>
    public bool Suits(SeatedPlayer other) => IsResident || other.IsResident || UserId != other.UserId && Word.Suits(other.Word);
}
