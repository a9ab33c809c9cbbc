using System.Numerics;
using Mercavia.Engine;

namespace Mercavia;

/// <summary>
/// A chest that jumps open. What was in it flies out, the common things first, and lines up below; the finest comes last and hangs over the
/// chest. What the player has already turns over to stardust before his eyes.
/// </summary>
public sealed partial class UILootboxOpening : UIWindowCommonView
{
    /// <summary>Seconds from the beginning: the lid jumps, the first thing comes out.</summary>
    const float JumpTime = .35f,
        FirstTime = .8f;

    const float FrameTime = .045f,
        FlightTime = .8f,
        TurnTime = .4f;

    /// <summary>Seconds between two things, and in which all smaller ones have left the chest.</summary>
    const float Pause = .3f,
        LongestStart = 1.6f;

    /// <summary>Half tones by which the finest thing sounds higher with each grade.</summary>
    const float GradePitch = 2;

    Tween? _show;
    bool _isHurrying;
    IReadOnlyList<LootboxFind> _finds = [];
    readonly List<FindTile> _tiles = [];

    /// <param name="lid">Pictures of the chest as it opens.</param>
    /// <param name="finds">The finest last.</param>
    public void Show(IReadOnlyList<Sprite> lid, IReadOnlyList<LootboxFind> finds)
    {
        _finds = finds;
        _chest.Picture = lid[0];
        var show = World.Tweens.Sequence(this);
        ShowJump(show, lid);
        float between = Math.Min(Pause, LongestStart / Math.Max(1, finds.Count - 1)),
            time = FirstTime;
        for (int i = 0; i < finds.Count - 1; i++, time += between)
            ShowSmall(show, time, i);
        if (finds.Count > 0)
            ShowFinest(show, time + (finds.Count > 1 ? Pause : 0), finds[^1]);
        _show = show.Then(End);
    }

    /// <summary>Shows at once all that is still to come. False when all of it has come.</summary>
    public bool Skip()
    {
        if (_show is not { Ended: false } show)
            return false;
        _isHurrying = true;
        show.Kill(complete: true);
        return true;
    }

    /// <summary>Sends everything to the purse. It goes on flying when the window has gone.</summary>
    public void TakeHome()
    {
        if (_finds.Count > 0)
            PrizeFlight.Begin(
                World,
                [.. _tiles.Select(static tile => (tile.Find.Gain, tile.Place)), (_finds[^1].Gain, _finest.Picture.Rect)]
            );
    }

    void End()
    {
        _take.Say(Locales.GameUI.NotificationsBtnTake);
        _take.Glaze = Glaze.Sun;
    }

    /// <param name="pitch">Half tones above its own.</param>
    void Play(string sound, float pitch = 0)
    {
        if (!_isHurrying)
            World.PlayFx(sound, pitch);
    }

    /// <summary>It shivers, and then light breaks out.</summary>
    void ShowJump(Sequence show, IReadOnlyList<Sprite> lid)
    {
        show.Insert(
            0,
            World.Tweens.To(0f, 1f, JumpTime, share => _chest.Rect.LocalRotation = 3 * share * MathF.Sin(share * 40) * (1 - share), this)
        );
        show.Call(JumpTime, () => Play(Sounds.FortuneOpenReward));
        for (int i = 1; i < lid.Count; i++)
        {
            var frame = lid[i];
            show.Call(JumpTime + i * FrameTime, () => _chest.Picture = frame);
        }
        show.Insert(JumpTime, World.Tweens.To(0f, 1f, .3f, share => _light.Opacity = share, this));
        show.Insert(JumpTime, _light.Rect.ScaleTo(1, .5f).By(Eases.OutBack));
        foreach (var (i, spark) in _sparks.Index())
        {
            float time = JumpTime + .07f * i;
            show.Call(time, () => spark.Object.Active = true);
            show.Insert(time, spark.Rect.ScaleTo(1, .4f).By(Eases.OutBack));
        }
    }

    void ShowSmall(Sequence show, float time, int number)
    {
        var tile = AddTile(number, _finds.Count - 1);
        _tiles.Add(tile);
        show.Call(time, () => Play(Sounds.MoneyMove, number));
        show.Insert(time, World.Tweens.To(0f, 1f, FlightTime, tile.Fly, tile).By(Eases.InOutSine));
        if (tile.Find.Stardust != null)
            ShowTurn(show, time + FlightTime + .15f, tile.Turn);
    }

    /// <summary>The chest makes room for it.</summary>
    void ShowFinest(Sequence show, float time, LootboxFind find)
    {
        _finest.Show(find);
        show.Call(time, () => Play(Sounds.FortuneRewardSelected, (int)find.Rarity * GradePitch));
        show.Insert(time, _stand.ScaleTo(ChestAfter, .5f));
        show.Insert(time, _stand.SlideTo(_stand.AnchoredPosition - new Vector2(0, FootAfter - Foot), .5f));
        show.Insert(time, _light.Rect.SlideTo(_light.Rect.AnchoredPosition + new Vector2(0, Mouth - FinestY), .5f));
        show.Insert(time, World.Tweens.To(0f, 1f, .55f, _finest.Rise, _finest));
        show.Insert(time + .45f, World.Tweens.To(0f, 1f, .3f, _finest.ShowName, _finest));
        if (find.Stardust != null)
            ShowTurn(show, time + 1.2f, _finest.Turn);
    }

    void ShowTurn(Sequence show, float time, Action<float> turn)
    {
        show.Insert(time, World.Tweens.To(0f, 1f, TurnTime, turn, this).By(Eases.InOutSine));
        show.Insert(
            time,
            World.Tweens.To(0f, 1f, Pace.Change, share => _explanation.Opacity = Math.Max(_explanation.Opacity, share), this)
        );
    }
}
