using Mercavia.Engine;
using Newtonsoft.Json.Linq;

namespace Mercavia;

/// <summary>What may lie in a chest: a title, a sentence and the prizes.</summary>
public sealed class ChestContentView : Component
{
    Text _headerText = null!,
        _descriptionText = null!;
    GiftsCollectionPreview _giftsCollection = null!;

    /// <param name="data">Amounts by item, as the backend writes them.</param>
    public void Show(JObject? data, string header, string description, bool rewardWindowMode = false)
    {
        _giftsCollection.Show(data?.Properties().ToDictionary(item => item.Name, item => (ulong)(long)item.Value) ?? []);
        if (header.Length > 0)
            _headerText.Content = header;
        if (description.Length > 0)
            _descriptionText.Content = description;
    }

    /// <param name="indicators">The tiles of all that it can show.</param>
    public static ChestContentView Add(SceneObject parent, Func<SceneObject, IEnumerable<ChestContentIndicatorBase>> indicators)
    {
        var view = parent.AddRect("Content").Add<ChestContentView>();
        view.Rect.Size = new(560, 236);
        view._headerText = Kit.Heading(view.Object).Aligned(Alignment.Center).At(.5f, 0, 0, 0, 560, 48);
        view._descriptionText = Kit.Body(view.Object).Aligned(Alignment.Center).At(.5f, 0, 0, 48, 560, 40);
        view._giftsCollection = GiftsCollectionPreview.Add(view.Object, indicators).At(.5f, 1, 0, 0, 560, SkinIndicator.Height);
        return view;
    }
}
