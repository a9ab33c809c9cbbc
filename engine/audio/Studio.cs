namespace Mercavia.Engine;

/// <summary>Works out the samples of clips in the background, one after another, so that it takes no more than one core.</summary>
sealed class Studio(World world)
{
    /// <summary>Bytes of waste that are worth a moment's pause.</summary>
    const long Much = 100 << 20;

    readonly Queue<AudioClip> _orders = new();
    bool _working;

    public void Add(AudioClip clip)
    {
        if (clip.IsReady || _orders.Contains(clip))
            return;
        _orders.Enqueue(clip);
        if (!_working)
            world.Do(Work);
    }

    async void Work()
    {
        _working = true;
        long before = GC.GetTotalAllocatedBytes();
        while (_orders.TryPeek(out var clip))
        {
            try
            {
                await Task.Run(clip.Render);
            }
            catch (Exception e)
            {
                world.Log.Exception(e);
            }
            _orders.Dequeue();
        }
        _working = false;
        // The first start works out all music. What that leaves behind would stay for the whole evening.
        if (GC.GetTotalAllocatedBytes() - before > Much)
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
    }
}
