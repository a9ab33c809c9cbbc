namespace Mercavia;

/// <summary>Moves an account to another device by a code: one device shows it, the other one types it.</summary>
public interface ILinkCode
{
    /// <summary>The account that refused the last link, since this device opens it already.</summary>
    string AlreadyLinkedAccountName { get; }

    /// <summary>Takes over the account behind a code. However it fails, this device is signed in to its own account again by then.</summary>
    void Link(string linkKey, Action onComplete, Action<LinkCodeError> onFailure);

    /// <summary>Makes a code for the account of this device. An earlier one opens nothing any more.</summary>
    void RequestLinkKey(int linkKeyLenght, Action<(string Key, DateTime Expiry)> onComplete, Action onFailure);
}

/// <summary>Why an account couldn't be taken over.</summary>
public enum LinkCodeError
{
    IncorrectCode = 0,
    CanceledByUser = 1,
    NetworkProblems = 2,
    AlreadyInUse = 3,
}
