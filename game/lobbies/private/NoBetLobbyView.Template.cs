using Mercavia.Engine;

namespace Mercavia;

partial class NoBetLobbyView
{
    public const int SLOTS_COUNT = 4;

    [Template(WindowNames.NoBetLobbyView)]
    static void Build(SceneObject root)
    {
        root.Rect.Fill();
        var view = root.Add<NoBetLobbyView>();
        for (int slot = 0; slot < SLOTS_COUNT; slot++)
            view._seats.Add(LobbySeat.Add(root).Place(28 + slot * (LobbySeat.Width + 20), 136));
        view.AddTable(Kit.Panel(root).Place(28, 660, 1244, 392).Object);

        var friends = Kit.Panel(root).Place(1300, 136, 592, 752).Object;
        view._number = Kit.Hollow(friends, Radius.Button).Place(24, 24, 544, 104).Object;
        Kit.Label(view._number, Locales.GameUI.MainmenuEnterTableid).Place(24, 14, 300, 28);
        view._id = Kit.Title(view._number).Place(24, 42, 300, 52);
        view._hideButton = Kit.IconButton(view._number, Glaze.Shell, Symbol.EyeFill, 68).At(1, .5f, -98, 0);
        view._idButton = Kit.IconButton(view._number, Glaze.Sea, Symbol.CopyFill, 68).At(1, .5f, -18, 0);
        view.SocialPanelPlaceHolder = friends.AddRect("Friends");
        view.SocialPanelPlaceHolder.Rect.Fill(24, 148, 24, 24);
        view._play = Kit.Button(root, Glaze.Sun, default, Symbol.PlayFill).Place(1300, 916, 592, 136);
        view.SetPlayButton(PlayButtonState.Play);
    }

    void AddTable(SceneObject table)
    {
        const float Left = 648,
            Width = 568;
        _mapPicture = Kit.Surface(table, null!).Place(28, 28, 582, 328).Object;
        _mapName = Kit.Heading(table).Place(Left, 30, 380, 48);
        _map = Kit.Button(table, Glaze.Shell, Locales.GameUI.GuiBtnSelect).Place(1056, 26, 160, 64);
        Kit.Divider(table).Place(Left, 108, Width, 3);
        var rules = table.AddRect("Rules");
        rules.Rect.Place(Left, 126, Width, 240);
        rules.Add<ColumnLayout>().StretchesWidth = true;
        Toggle Add(Picture icon, Phrase name) => Kit.Toggle(Kit.Setting(rules, name, default, icon).Control);
        _quick = Add(Symbol.LightningFill, Locales.GameUI.CreateroomTxtQuickGame);
        _boosters = Add(Symbol.DiceFiveFill, Locales.GameUI.LobbyTxtPanelBonuses);
        _teams = Add(Symbol.UsersThreeFill, Locales.GameUI.CreateroomTxt2X2);
    }
}
