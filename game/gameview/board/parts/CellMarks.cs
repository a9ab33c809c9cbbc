using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>The cell holds a tournament.</summary>
public sealed class TournamentView : NotMirroredView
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
public sealed class FestivalView : NotMirroredView, IBlackAndWhiteView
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
public sealed class StartCellView : ElementView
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
public sealed class TrapView : NotMirroredView, IOrderableView
{
    public required SpriteRenderer Trap { get; init; }

    public required Animator OnStepEffect { get; init; }

    public int Order { get; init; }

    public override void SetVisible(bool isVisible) => Trap.Enabled = isVisible;

    public void PlayOnStepEffect(bool isShow) => OnStepEffect["show"] = isShow;

    public void SetOrder(int order)
    {
        Trap.Order = order;
        foreach (var part in OnStepEffect.Object.GetAllInChildren<SpriteRenderer>(alsoHidden: true))
            part.Order = order + 1;
    }
}

/// <summary>Glass over a cell that nobody can harm.</summary>
public sealed class ShieldView : ElementView, IBlackAndWhiteView, IOrderableView
{
    public required SpriteRenderer Renderer { get; init; }

    public int Order { get; init; }

    public void SetBlackAndWhite(bool isBlack) => Renderer.Effect = isBlack ? CellRenderer.Dark : null;

    public void SetOrder(int order) => Renderer.Order = order;
}
