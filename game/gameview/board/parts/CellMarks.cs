using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The cell holds a tournament.</summary>
public sealed class TournamentView : ElementView
{
    public required IPlayableView Fireworks { get; init; }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (isVisible)
            Fireworks.Play();
    }
}

/// <summary>The cell celebrates: flags over the street, and fireworks when they go up.</summary>
public sealed class FestivalView : ElementView, IBlackAndWhiteView
{
    static readonly Vector4 Grey = new(-.5f, -.5f, -.5f, 0);

    public required IPlayableView Fireworks { get; init; }

    public required CellEffectView Flags { get; init; }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        Fireworks.Play();
        Flags.Play();
    }

    public void SetBlackAndWhite(bool isBlack) => Flags.SetColor(isBlack ? Grey : Vector4.Zero);
}

/// <summary>The start cell pays who passes: the sum rises over it.</summary>
public sealed class StartCellView : ReadableView
{
    public required Animator MoneyAnimation { get; init; }

    public required SceneText MoneyText { get; init; }

    public required IPlayableView Start { get; init; }

    public override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        if (!isVisible)
            return;
        MoneyAnimation.Play("Appear");
        Start.Play();
    }

    public void Hide() => SetVisible(false);

    public void SetMoneyText(string text) => MoneyText.Content = text;
}

/// <summary>A trap that lies on the cell, for the eyes of who laid it, and how it snaps shut.</summary>
public sealed class TrapView : ElementView, IOrderableView
{
    public required SpriteRenderer Trap { get; init; }

    public required Animator OnStepEffect { get; init; }

    public int Offset { get; init; }

    public override void SetVisible(bool isVisible) => Trap.Enabled = isVisible;

    public void PlayOnStepEffect(bool isShow) => OnStepEffect["show"] = isShow;

    public void SetOrder(int cellOrder)
    {
        Trap.Order = cellOrder + Offset;
        foreach (var part in OnStepEffect.Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true))
            part.Order = cellOrder + Offset + 1;
    }
}
