using Mercavia.Engine;

namespace Mercavia;

/// <summary>A card that turns over to whoever begins.</summary>
public sealed partial class UIFirstPlayerSelect : UIAnimatedWindowView
{
    /// <summary>Seconds that the card lies on its face, to be guessed at.</summary>
    const float Suspense = .5f;

    /// <summary>Seconds until everybody has seen who begins.</summary>
    public const float OpeningTime = 1.8f;

    SceneObject _card = null!,
        _face = null!,
        _back = null!;
    Surface _tile = null!;
    Avatar _avatar = null!;
    Icon _sign = null!;
    Text _name = null!,
        _words = null!;

    public Avatar Avatar => _avatar;

    public void SetPlayer(PlayerColor color)
    {
        var glaze = color.Glaze();
        _tile.Look = new TileLook(glaze, Radius.Window, Edge.Large, Gloss: false, Ornament: .12f);
        _avatar.Glaze = glaze;
        (_sign.Picture, _sign.Tone) = (color.Sign(), glaze.Text);
        _name.On(glaze);
        _words.On(glaze);
    }

    public void SetPlayerName(string name) => _name.Content = name;

    public override void Show()
    {
        base.Show();
        _card.TurnOver(() => (_back.Active, _face.Active) = (false, true), delay: Suspense);
    }
}
