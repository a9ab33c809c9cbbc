using Mercavia.Engine;

namespace Mercavia;

partial class UIPublicPlayerProfileView
{
    const float Face = 200,
        Pier = 196;

    [Template(WindowNames.UIPublicPlayerProfile)]
    static void Build(SceneObject root)
    {
        var view = root.Add<UIPublicPlayerProfileView>();
        var body = view.Frame(Locales.GameUI.ViralityTxtPublicProfile, 960).Body;

        var who = body.AddRect("Who");
        who.Rect.Size = new(0, Face);
        view.AvatarPlaceholder = Kit.Avatar(who, Glaze.Sea, default, Face).Place(0, 0);
        view._playerNameText = Kit.Title(who).Beside().Place(Face + 32, 0, 452, 56);
        view._playerNameText.Tags = false;
        var number = Kit.Hollow(who, Radius.Button).Place(Face + 32, 66, 452, 72).Object;
        view._playerIdText = Kit.Text(number, TextStyle.Strong).Fill(24, 0, 84, 0);
        view._copyIdButton = Kit.IconButton(number, Glaze.Sea, Symbol.CopyFill, 56).At(1, .5f, -8, 0);
        view._wins = Kit.Label(who).Beside().Place(Face + 32, 154, 220, 40);
        view._hotels = Kit.Label(who).Beside().Place(Face + 264, 154, 220, 40);

        view._pier = Kit.Surface(who, new PierLook()).At(1, 1, 0, 0, Pier, Pier / 2);
        view._pier.Object.Active = false;

        view._letterLine = body.AddRect("Letter");
        view._letterLine.Rect.Size = new(0, 64);
        view._letter = Kit.Field(view._letterLine, new LocaleKey("profile_txt_letter_hint"), Symbol.PaperPlaneTiltFill).Fill(0, 0, 216, 0);
        view._letter.MaxLength = 500;
        view._sendButton = Kit.Button(view._letterLine, Glaze.Sun, Locales.GameUI.ReportBtnText).At(1, 0, 0, 0, 200, 64);

        view._reason = Kit.Body(body).Aligned(Alignment.Center);
        var answers = body.AddRect("Answers");
        answers.Rect.Size = new(0, 72);
        var row = answers.Add<RowLayout>();
        (row.Spacing, row.StretchesWidth, row.StretchesHeight) = (Space.Normal, true, true);
        view._addFriendButton = Kit.Button(answers, Glaze.Leaf, Locales.GameUI.ProfileBtnAddToFriendlist, Symbol.UserPlusBold);
        view._deleteFriendButton = Kit.Button(answers, Glaze.Shell, Locales.GameUI.ProfileBtnRemoveFromFriendlist);
        view._muteButton = Kit.Button(answers, Glaze.Shell, default);
        view._blockButton = Kit.Button(answers, Glaze.Shell, default);
    }
}
