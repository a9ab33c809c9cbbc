namespace Mercavia;

/// <summary>Notes the room of a match, so that its player finds back even after the program has ended.</summary>
public sealed class SaveRoomDataCommand(IContext context, SavedRoomData data) : Command(context)
{
    protected override void OnExecute(object?[] args)
    {
        Variables.SavedRoomData = data;
        Complete();
    }
}

/// <summary>The player isn't to be led back into a match any more.</summary>
public sealed class ForgetSavedRoomDataCommand(IContext context) : Command(context)
{
    string _reason = "";

    /// <summary>Tells the log why.</summary>
    public ForgetSavedRoomDataCommand WithLogs(string text)
    {
        _reason += text + "\n";
        return this;
    }

    protected override void OnExecute(object?[] args)
    {
        if (_reason.Length > 0)
            Log.Info(_reason.TrimEnd());
        Variables.SavedRoomData = null;
        Complete();
    }
}
