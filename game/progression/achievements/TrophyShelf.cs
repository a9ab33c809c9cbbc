/*
 * Holds a scrolled grid of trophy tiles and the one choice they share. Add builds the list and
 * gives every tile two callbacks into the shelf: a press goes to Pick, and IsChosen compares with
 * Chosen. A press alone changes nothing here; whoever set Pick decides whether to set Chosen.
 */
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Trophies side by side, of which one can be chosen.</summary>
public sealed class TrophyShelf : Component
{
    readonly DynamicScroll<Achievement, TrophyItemView> _trophies = new() { Columns = 5 };

    public Action<Achievement>? Pick { get; set; }

    public Achievement? Chosen
    {
        get;
        // The value is stored first, because the tiles ask for it through IsChosen while they
        // update. Only tiles in use are told; the others ask when they next receive an item.
        set
        {
            field = value;
            foreach (var trophy in _trophies.ObjectPool.GetAllWithState(inUse: true))
                trophy.UpdateChoice();
        }
    }

    public void ShowLoading() => _trophies.ShowLoading();

    /// <summary>The list stays where it was scrolled to.</summary>
    public void Show(IReadOnlyList<Achievement> achievements) => _trophies.ChangeList(achievements, -1);

    /// <param name="ground">The shelf fills it.</param>
    public static TrophyShelf Add(SceneObject ground)
    {
        var list = Kit.Scroll<DynamicScrollRect>(ground, Space.Hair).Fill();
        list.Content!.Object.Get<ColumnLayout>()!.Padding = new Padding(12);
        var shelf = list.Object.Add<TrophyShelf>();
        shelf._trophies.Initiate(list, [], 0, new Template("TrophyItem", tile =>
            {
                // The callbacks look up Pick and Chosen on the shelf at each call, so both can be
                // set after the tiles exist.
                var trophy = TrophyItemView.Build(tile);
                (trophy.Pick, trophy.IsChosen) = (
                    achievement => shelf.Pick?.Invoke(achievement),
                    achievement => achievement == shelf.Chosen
                );
            }));
        return shelf;
    }

    protected override void OnDestroy()
    {
        _trophies.Dispose();
        base.OnDestroy();
    }
}
