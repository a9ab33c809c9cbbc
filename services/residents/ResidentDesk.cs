namespace Mercavia.Services;

/// <summary>Lets the server program send residents to tables.</summary>
public sealed class ResidentDesk
{
    /// <summary>
    /// After which a store that doesn't answer is away: who asks here has matches to play. But it may be on another continent, and is asked several things.
    /// </summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(4);

    readonly Action<Action<BackendCall>> _change;

    // The last change that a match waited for. It may still end when nobody waits any more.
    Task _changing = Task.CompletedTask;

    internal ResidentDesk(Action<Action<BackendCall>> change) => _change = change;

    /// <summary>What people have won from residents, in chips; below 0 when they have lost to them.</summary>
    public long WonByPeople => Ask(call => call.Database.First<long>($"select coalesce(sum(lost), 0) from resident"));

    /// <summary>It couldn't be asked the last time.</summary>
    public bool IsAway { get; private set; }

    /// <inheritdoc cref="ResidentBook.Send"/>
    public Resident? Send(IReadOnlyCollection<string>? unwanted = null)
    {
        Resident? sent = null;
        return Try(call => sent = new ResidentBook(call).Send(unwanted ?? [])) ? sent : null;
    }

    /// <summary>Say so every minute: who isn't heard of for long may be sent elsewhere.</summary>
    public void Keep(IEnumerable<Resident> residents)
    {
        string[] ids = [.. residents.Select(resident => resident.Id)];
        if (ids.Length > 0)
            Try(call => new ResidentBook(call).Keep(ids));
    }

    public void TakeHome(Resident resident) => Try(call => new ResidentBook(call).TakeHome(resident.Id));

    /// <inheritdoc cref="ResidentBook.TakeAllHome"/>
    public void TakeAllHome() => _change(call => new ResidentBook(call).TakeAllHome());

    /// <summary>While the store is away, or its disk is full, nobody comes, and who goes is home by himself before long.</summary>
    bool Try(Action<BackendCall> change)
    {
        try
        {
            Change(change);
            IsAway = false;
        }
        catch (StoreException)
        {
            IsAway = true;
        }
        return !IsAway;
    }

    T Ask<T>(Func<BackendCall, T> question)
    {
        T answer = default!;
        Change(call => answer = question(call));
        return answer;
    }

    /// <exception cref="StoreException">The store is away.</exception>
    void Change(Action<BackendCall> change)
    {
        if (_changing.IsCompleted)
        {
            _changing = Task.Run(() => _change(change));
            if (Task.WaitAny([_changing], Patience) == 0)
            {
                _changing.GetAwaiter().GetResult();
                return;
            }
        }
        throw new StoreException("The store doesn't answer.") { IsOutage = true };
    }
}
