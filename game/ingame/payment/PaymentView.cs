using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>Who pays whom, how much and what for, in one picture over the middle of the board.</summary>
public sealed partial class PaymentView : Component
{
    /// <summary>A sum of this many is as heavy as it gets, one of the first as light.</summary>
    const float Light = 10_000,
        Heavy = 1_000_000;

    /// <summary>Seconds to read a sum that has been counted.</summary>
    const float Reading = .5f;

    /// <summary>Size of the sum, and seconds that it takes to count it, from the lightest to the heaviest.</summary>
    static readonly (float From, float To) SumSize = (44, 66),
        CountTime = (.2f, .7f);

    Side _payer = null!,
        _receiver = null!;
    OpacityGroup _all = null!;
    RectTransform _tray = null!;
    Text _sum = null!,
        _reason = null!;
    Art _thing = null!;

    /// <summary>From near, the middle of the screen belongs to the pawn that pays.</summary>
    public bool IsAside
    {
        set => _tray.AnchoredPosition = new Vector2(_tray.AnchoredPosition.X, value ? -Aside : -Middle);
    }

    /// <summary>How heavy a sum feels, from 0 to 1.</summary>
    public static float WeightOf(uint amount) => Math.Clamp(MathF.Log(Math.Max(1, amount) / Light) / MathF.Log(Heavy / Light), 0, 1);

    /// <summary>Seconds until everybody has read who pays how much.</summary>
    public static float ReadingTimeOf(uint amount) => Between(CountTime, WeightOf(amount)) + Reading;

    static float Between((float From, float To) range, float weight) => range.From + (range.To - range.From) * weight;

    /// <summary>Makes room for something else.</summary>
    public void Leave()
    {
        if (!Object.Active)
            return;
        World.Tweens.Kill(this);
        _all.FadeTo(0, Pace.WindowOut).Then(() => Object.Active = false);
    }

    /// <summary>Grows out of the payer, and goes after some seconds.</summary>
    /// <param name="thing">What is paid for; null for nothing that could be seen.</param>
    public void Show(PaymentParty payer, PaymentParty receiver, uint amount, IRxLocale? reason, Sprite? thing, float seconds)
    {
        _payer.Show(payer);
        _receiver.Show(receiver);
        _reason.Translate(reason);
        _thing.Object.Active = thing != null;
        _thing.Picture = thing;
        float weight = WeightOf(amount);
        float count = Between(CountTime, weight);
        _sum.Size = Between(SumSize, weight);

        World.Tweens.Kill(this);
        World.Tweens.Kill(_all);
        Object.Active = true;
        (_all.Opacity, _tray.LocalScale) = (0, new Vector3(.3f, .7f, 1));
        World
            .Tweens.Sequence(this)
            .Insert(0, _all.FadeTo(1, Pace.Change))
            .Insert(0, _tray.ScaleTo(1, Pace.WindowIn).By(Eases.Back))
            .Insert(
                0,
                World.Tweens.To(0f, 1, count, share => _sum.Content = Formatter.FormatUint((uint)Math.Round(share * (double)amount)), _sum)
            )
            // A heavy sum lands with a thud.
            .Insert(count, _tray.ScaleTo(1 + .06f * weight, .07f))
            .Insert(count + .07f, _tray.ScaleTo(1, .12f))
            .Insert(seconds - Pace.WindowOut, _all.FadeTo(0, Pace.WindowOut))
            .Call(() => Object.Active = false);
    }

    /// <summary>One of the two, with his name below him.</summary>
    sealed record Side(Avatar Avatar, Text Name)
    {
        public void Show(PaymentParty party)
        {
            (Avatar.Glaze, Avatar.Figure) = (party.Glaze, party.Portrait);
            Name.Content = party.Name;
        }
    }
}

/// <summary>Who pays, or is paid.</summary>
public sealed record PaymentParty(string Name, Glaze Glaze, Picture Portrait)
{
    public static readonly PaymentParty Bank = new("", Glaze.Shell, Emoji.ClassicalBuilding);
}
