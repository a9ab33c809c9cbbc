using Mercavia.Engine;

namespace Mercavia;

partial class UIResultWindow
{
    const float Width = 1120,
        Height = 712;

    /// <summary>Of the sheet, over and under its table.</summary>
    const float TableTop = 74,
        Foot = 152,
        NoteHeight = 36;

    /// <summary>Pawns are as large here as their place makes them. Larger ones would jump out of the screen for joy.</summary>
    const float CharacterScale = 1.9f;

    [Template(WindowNames.UIResultWindow)]
    static void BuildSolo(SceneObject root) => Build(root, 0);

    [Template(WindowNames.UIResultTeamWindow)]
    static void BuildTeam(SceneObject root) => Build(root, -88, 88);

    /// <param name="characters">How far from the middle each winner stands.</param>
    static void Build(SceneObject root, params float[] characters)
    {
        root.Rect.Fill();
        var view = root.Add<UIResultWindow>();
        view.AnswersBack = true;
        var veil = Kit.Veil(root);
        var sheet = Kit.Panel(root).At(.5f, .5f, 0, 104, Width, Height);
        var window = sheet.Object;
        view._sheet = sheet.Rect;
        view._light = Kit.Surface(window, null!).At(.5f, 0, 0, -480, 720, 720);
        view._light.TakesHits = false;
        Kit.Surface(window, new ArtLook(root.World.Assets.Load<Sprite>("board/effects/Rays")!, null))
            .At(.5f, 0, 0, -570, 900, 900)
            .Opacity = .7f;
        // Behind the paper.
        Kit.Panel(window).Fill();
        foreach (float x in characters)
        {
            var place = window.AddRect("Character");
            place.Rect.At(.5f, 0, x, -62, 0, 0);
            view._characterPlaces.Add(place);
        }
        view._ribbon = Kit.Ribbon(window, Glaze.Sea, TextStyle.Title).At(.5f, 0, 0, -46, 0, 100);
        view._table = window.AddRect("Table");
        view._table.Rect.Fill(28, TableTop, 28, Foot);
        view._note = Kit.Text(window, TextStyle.Strong).Aligned(Alignment.Center).At(.5f, 1, 0, -138, Width - 80, NoteHeight);
        view._finish = Kit.Button(window, Glaze.Sun, Locales.GameUI.GuiBtnOk).At(.5f, 1, 0, -32, 360, 96);
        view.Enter(sheet, veil);
    }
}
