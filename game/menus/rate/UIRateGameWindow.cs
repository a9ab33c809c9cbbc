using Mercavia.Engine;

namespace Mercavia;

/// <summary>Five stars on a rope over the harbour at night. Both answers are welcome, so both are friendly.</summary>
public sealed partial class UIRateGameWindow : UIWindowCommonView
{
    /// <summary>Seconds from star to star, and for the jump of each.</summary>
    const float Step = .09f,
        Jump = .18f;

    readonly List<Art> _stars = [];
    SceneObject _town = null!,
        _shore = null!;
    Text _question = null!;
    TileButton _rateWithFeedbackButton = null!,
        _rateInStoreButton = null!;

    /// <summary>Puts pawns on their places, the first two on the piers.</summary>
    public void Gather(IReadOnlyList<string> pawns, ICharactersViewProvider looks)
    {
        foreach (var (pawn, (color, x)) in pawns.Zip(Piers))
            CanvasPawn.Add(_shore, looks.CreateUiCharacterView(pawn, color), 2.5f).Place(x, PierFoot, 0, 0);
        foreach (var (pawn, (color, a, b)) in pawns.Skip(Piers.Length).Zip(Square))
        {
            var place = TownLook.Place(a, b);
            CanvasPawn.Add(_town, looks.CreateUiCharacterView(pawn, color), 1.3f).Place(place.X * TownSize, place.Y * TownSize, 0, 0);
        }
    }

    /// <summary>For a game that has no store in which it could be praised.</summary>
    public void AskForLetter()
    {
        _rateInStoreButton.Object.Active = false;
        _question.Say(Locales.GameUI.RateUsTxtFeedback);
        _rateWithFeedbackButton.Glaze = Glaze.Sun;
        _rateWithFeedbackButton.Place((Width - 672) / 2, 614, 672, 128);
    }

    /// <summary>Lets the stars jump for joy, one after another.</summary>
    public void Shine(Action then)
    {
        // One answer is enough, but nothing turns grey for it.
        Object.Get<OpacityGroup>()?.Frozen = true;
        var joy = World.Tweens.Sequence(this);
        foreach (var (i, star) in _stars.Index())
            joy.Insert(
                i * Step,
                World.Tweens.To(1f, 1.28f, Jump, size => star.Rect.LocalScale = new(size, size, 1), star).Repeat(2, backAndForth: true)
            );
        joy.Call(then);
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id)
    {
        base.BindInteractiveUIElements(binder, id);
        _rateInStoreButton.BindSource(binder, EventSource.WndRateInStoreButton);
        _rateWithFeedbackButton.BindSource(binder, EventSource.WndRateWithFeedbackButton);
    }
}
