using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// Finds out whether the last run ended by itself. While the game has the focus it is marked as running; a run that never took the
/// mark away has crashed, and so has one whose last lines speak of a crash.
/// </summary>
public sealed class CrashListener
{
    const string CrashKeyword = "Crash";
    const int MaxLinesToRead = 150;

    readonly Log _log;
    readonly string? _lastLogFile;
    readonly Variable<CrashFlag> _flag = new("CrashFlag");
    readonly Variable<bool> _showSendLogOffer = new("ShowSendLogOffer");
    readonly CrashFlag _lastRun;
    bool _lastSessionWasChecked;

    /// <param name="lastLogFile">The newest session file of the last run, if any.</param>
    internal CrashListener(Log log, string? lastLogFile)
    {
        _log = log;
        _lastLogFile = lastLogFile;
        _lastRun = _flag.Value;
    }

    public void StartCrashListening()
    {
        Note("StartCrashListening");
        _flag.Value = CrashFlag.InGame;
    }

    public void StopCrashListening()
    {
        Note("StopCrashListening");
        _flag.Value = CrashFlag.SuccesfullyQuit;
    }

    /// <summary>The first call looks into it; later ones tell whether the player still has to be asked for the log.</summary>
    public bool LastSessionWasCrashed()
    {
        if (_lastSessionWasChecked)
            return _showSendLogOffer.Value;
        _lastSessionWasChecked = true;
        bool logged = LastLogTellsOfCrash();
        Note("LastSessionWasCrashed", $"Flag: {_lastRun}. Log Contains Crash Message: {logged}");
        return _lastRun == CrashFlag.InGame || logged;
    }

    public void SetLastSessionCrashedFlag()
    {
        Note("SetLastSessionCrashedFlag");
        _showSendLogOffer.Value = true;
    }

    public void ClearLastSessionCrashedFlag()
    {
        Note("ClearLastSessionCrashedFlag");
        _showSendLogOffer.Value = false;
    }

    bool LastLogTellsOfCrash() =>
        _lastLogFile != null
        && DataSaver.TryReadAllText(_lastLogFile, out string? text)
        && text.Split('\n').TakeLast(MaxLinesToRead).Any(line => line.Contains(CrashKeyword) && !line.Contains("ICrashListener"));

    // The prefix keeps these lines from being taken for news of a crash.
    void Note(string operation, string message = "") => _log.Info($"<color=aqua>ICrashListener.{operation}. {message}</color>");
}
