/*
 * Turns the callbacks of promoters and advertisements into tasks that can be awaited.
 */
namespace Vellumo.Advertising;

public static class PromoterExtensions
{
    /// <exception cref="Exception">What the promoter told last, if it can't be initialized.</exception>
    public static async Task InitializeAsync(this IPromoter promoter)
    {
        Exception? fault = null;
        void Keep(Exception exception) => fault = exception;
        // Has to come before Initialize, which may report its fault and fail before it returns.
        promoter.ExceptionDetected += Keep;
        try
        {
            // Keeps the awaiting code from running inside the promoter's callback. A second
            // callback changes nothing, as the first result stands.
            var isDone = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
            promoter.Initialize(() => isDone.TrySetResult(true), () => isDone.TrySetResult(false));
            if (!await isDone.Task)
                throw fault ?? new InvalidOperationException("The promoter can't be initialized");
        }
        finally
        {
            promoter.ExceptionDetected -= Keep;
        }
    }
}

public static class AdvertisementExtensions
{
    /// <summary>Ends when it's prepared, or can't be; see <see cref="IAdvertisement.IsReady"/>.</summary>
    public static Task PrepareAsync(this IAdvertisement advertisement)
    {
        var isDone = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        // Failure ends the task just as success does, without an exception, so the caller has to
        // look at IsReady.
        advertisement.Prepare(() => isDone.TrySetResult(), () => isDone.TrySetResult());
        return isDone.Task;
    }
}
