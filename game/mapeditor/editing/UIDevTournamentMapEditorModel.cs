/*
 * Opens and publishes tournament boards, while the base class holds the working copy and its
 * unsaved state. LoadCurrentMap looks up the manager's choice and hands it to Load, which records
 * it there and reads the board. Saving publishes the copy under the tournament tag.
 */
namespace Mercavia;

/// <summary>A board for tournaments, as a developer prepares it.</summary>
public sealed class UIDevTournamentMapEditorModel(IContext context) : UIBaseMapEditorModel(context)
{
    protected override string UsualName => "TOURNAMENT";

    DevTournamentMapManager Manager => Context.Get<DevTournamentMapManager>()!;

    public override void LoadCurrentMap()
    {
        string? current = Manager.CurrentMap;
        if (new DevTournamentMapCollection(Context).Definitions.FirstOrDefault(map => map.ItemId == current) is { } board)
            Load(board);
        else
            LoadDefaultMapData();
    }

    public void Load(BaseMapDefinition board)
    {
        Manager.SelectMap(board.ItemId);
        Read(board.ItemId, map => Adopt(map, board.NameLocaleArgs[0]));
    }

    public override void SaveCurrentMap(Action<bool>? callback = null)
    {
        var map = CurrentMapData!;
        UIRoot.ShowSpinner(SpinnerFlag.InitSubsystem);
        UserMapManager.PublishMap(MapName, "", [UserMapManager.TournamentMapTag], map, isSaved =>
        {
            UIRoot.HideSpinner(SpinnerFlag.InitSubsystem);
            // Comes before the callback, which thus finds IsDirty already false after a success; a
            // failure leaves it as it was.
            if (isSaved)
                Forget();
            callback?.Invoke(isSaved);
        });
    }
}
