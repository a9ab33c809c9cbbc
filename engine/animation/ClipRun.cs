namespace Mercavia.Engine;

/// <summary>One clip tied to what it moves, at one point of its time.</summary>
sealed class ClipRun(AnimationClip clip, IReadOnlyList<Channel> channels, Action<TimedCall> call)
{
    /// <summary>A shorter clip would begin anew without end within one frame.</summary>
    const float ShortestLoop = .001f;

    float _time;
    int _nextCall;

    public AnimationClip Clip { get; } = clip;

    public bool Loops { get; set; } = clip.Loops;

    /// <summary>Seconds from the start of the current pass. Calls before it count as made.</summary>
    public float Time
    {
        get => _time;
        set
        {
            _time = value;
            Ended = Stopped = false;
            for (_nextCall = 0; _nextCall < Clip.Calls.Count && Clip.Calls[_nextCall].Time < value; _nextCall++) { }
        }
    }

    /// <summary>A pass came to its end in the last step.</summary>
    public bool Passed { get; private set; }

    public bool Ended { get; private set; }

    /// <summary>Another clip took its place: what it had still to call is dropped.</summary>
    public bool Stopped { get; set; }

    bool GoesRound => Loops && Clip.Length >= ShortestLoop;

    public void Advance(float seconds)
    {
        Passed = false;
        if (Ended)
            return;
        _time += seconds;
        Passed = _time >= Clip.Length;
        Ended = Passed && !GoesRound;
    }

    public void Show()
    {
        float time = GoesRound ? _time % Clip.Length : Math.Min(_time, Clip.Length);
        for (int i = 0; i < channels.Count; i++)
            channels[i].Show(time);
    }

    /// <summary>Makes the calls that have become due; after <see cref="Show"/>, so that they find the new pose.</summary>
    public void MakeCalls()
    {
        while (!Stopped)
        {
            while (!Stopped && _nextCall < Clip.Calls.Count && Clip.Calls[_nextCall].Time <= _time)
                call(Clip.Calls[_nextCall++]);
            if (!GoesRound || _time < Clip.Length)
                return;
            _time -= Clip.Length;
            _nextCall = 0;
        }
    }
}
