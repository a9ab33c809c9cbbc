/*
 * Draws one row of the chips or gold list: date, time, reason, amount changed and the balance
 * after it. Of gives a template that builds the row once and wires its fields; UpdateScrollObject
 * then fills it for whichever change it has to show. The coin is fixed in the template, so each
 * currency needs its own.
 */
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>One change of a balance.</summary>
public sealed class UICurrencyBalanceHistoryEntryView : DynamicScrollObject<BalanceChange>
{
    /// <summary>
    /// Measured from the right edge. The balance takes up 76 + 146 = 222, so the pill at 230 leaves
    /// 8 free. The pill reaches to 230 + 184 = 414, and the reason text stops a little before that.
    /// </summary>
    const float ChangeWidth = 184,
        ChangeMargin = 230;

    Text _date = null!,
        _time = null!,
        _reason = null!,
        _balance = null!;
    ChangePill _change = null!;

    /// <summary>
    /// Rows are used again for other changes, so each field has to be set on every call.
    /// </summary>
    public override void UpdateScrollObject(BalanceChange item, int index)
    {
        HistoryRow.Show(_date, _time, item.Date);
        _reason.Say(ChangeReasons.Say(item));
        _change.Show(item.Change > 0, Formatter.FormatChange(item.Change));
        _balance.Content = Formatter.FormatLong(item.Balance);
    }

    /// <summary>Rows of a currency.</summary>
    public static Template Of(Picture coin) => new(nameof(UICurrencyBalanceHistoryEntryView), root =>
        {
            var row = root.Add<UICurrencyBalanceHistoryEntryView>();
            (row._date, row._time) = HistoryRow.Build(root);
            row._reason = Kit.Text(root, TextStyle.Strong with { Wraps = true })
                .Beside()
                .Fill(HistoryRow.ThirdColumn, 4, ChangeMargin + ChangeWidth + Space.Tight, 4);
            (row._reason.Unbroken, row._reason.LineSpacing) = (.85f, .85f);
            row._change = ChangePill.Add(root).At(1, .5f, -ChangeMargin, 0, ChangeWidth, 50);
            row._balance = Kit.Text(root, TextStyle.Name).Aligned(Alignment.Right).At(1, .5f, -76, 0, 146, 40);
            Kit.Art(root, coin, 42).At(1, .5f, -24, 0).Shadow = null;
        });
}
