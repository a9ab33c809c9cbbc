/*
 * Checks the promoter's contract: advertisements appear only after initialization, one preparation
 * pays for one showing, and a failed start surfaces as an exception.
 */
using Vellumo.Advertising;

namespace Mercavia.Tests.Platform;

public sealed class AdvertisingTests
{
    [Fact]
    public async Task An_advertisement_is_shown_once_for_each_time_it_was_prepared()
    {
        var promoter = new PromoterDummy(new([("a1", "pause"), ("a2", "end")]));
        Assert.Empty(promoter.Advertisements);
        await promoter.InitializeAsync();
        Assert.Equal(["a1", "a2"], promoter.Advertisements.Select(each => each.Id));
        var advertisement = promoter.Advertisements.First();
        await advertisement.PrepareAsync();
        List<string> ends = [];
        for (int i = 0; i < 2; i++)
            advertisement.Show(() => ends.Add("seen"), () => ends.Add("skipped"), () => ends.Add("failed"));
        // Prepared once but shown twice: the first showing ends as seen, the second has to report
        // failure. Nothing is awaited in between, so the callbacks must run before Show returns.
        Assert.Equal(["seen", "failed"], ends);
    }

    [Fact]
    public async Task Who_cannot_begin_says_why() =>
        Assert.Equal("second", (await Assert.ThrowsAsync<IOException>(() => new Broken().InitializeAsync())).Message);

    /// <summary>
    /// Reports two errors before it fails. The awaiting caller must get the later one, an
    /// IOException, and not the first.
    /// </summary>
    sealed class Broken : IPromoter
    {
        public event Action<Exception>? ExceptionDetected;

        public IEnumerable<IAdvertisement> Advertisements => [];

        public void Initialize(Action? onComplete, Action? onFailure)
        {
            ExceptionDetected?.Invoke(new InvalidOperationException("first"));
            ExceptionDetected?.Invoke(new IOException("second"));
            onFailure?.Invoke();
        }
    }
}
