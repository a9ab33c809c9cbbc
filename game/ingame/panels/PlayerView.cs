using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>
/// The card of one player of a match, in his colour: who he is, what he has, and how much of his time is left when it is his turn.
/// <see cref="PlayerPanelController"/> keeps it in step with the player.
/// </summary>
public sealed partial class PlayerView : Component
{
    /// <summary>Seconds that the sum takes to count from one amount to the next.</summary>
    const float CountTime = .6f;

    /// <summary>Seconds that what he got or lost stands beside his panel.</summary>
    const float ChangeTime = 1.8f;

    /// <summary>From the middle of the dice to that of what stands clear of them.</summary>
    const float AboveDice = 74;

    /// <summary>From the brightest moment of the border to its faintest, in seconds.</summary>
    const float BorderAnimationTime = .5f;

    /// <summary>How bright the border is when it is faintest.</summary>
    const float FaintBorder = .55f;

    const float BlinkTime = .3f;

    /// <summary>From here on the time bar warns.</summary>
    const float HasteThreshold = .5f;

    /// <summary>Seconds that an emoji takes to come, and stays.</summary>
    const float SmileAnimationDuration = 4,
        SmileDisplayDuration = 2;

    /// <summary>How many times faster than it brightens an emoji grows.</summary>
    const float SmileScaleCoeficient = 5;

    /// <summary>The time bar from calm to haste.</summary>
    static readonly Glaze[] Haste = [.. Enumerable.Range(0, 9).Select(step => Between(Glaze.Sun, Glaze.Coral, step / 8f))];

    Surface _light = null!,
        _tile = null!,
        _border = null!,
        _plate = null!;
    Avatar _avatar = null!;
    Icon _sign = null!;
    RepeatedTagsFixer _tag = null!;
    Text _name = null!,
        _money = null!,
        _diceSum = null!;
    Engine.Progress _bar = null!;
    SceneObject _bankruptIndicator = null!,
        _wealth = null!;
    Image _smile = null!;
    Button _throwEmojiButton = null!;
    RectBubble _hint = null!;
    uint? _amount;
    uint _before;
    Surface _changeTile = null!;
    Text _change = null!;
    Tween? _counting;
    Routine? _smiling;
    float _progress;
    bool _isOnTurn,
        _bankrupt;
    PlayerColor _color = PlayerColor.Undefined;

    public PlayerViewPositionType PlayerViewPositionType { get; private set; }

    /// <summary>The keys to special rooms that the player holds.</summary>
    public PlayerViewAdditionalElementsHolder Keys { get; private set; } = null!;

    /// <summary>Where his dice come to rest while the board is seen from near.</summary>
    public IReadOnlyList<RectTransform> DicesThrowTarget { get; private set; } = [];

    /// <summary>Dresses the panel in the player's colour.</summary>
    public void SetColor(PlayerColor color)
    {
        _color = color;
        Dress();
    }

    public Avatar Avatar => _avatar;

    /// <summary>With a number where others at the table are called the same.</summary>
    public string PlayerName => _name.Content;

    /// <param name="seat">As in <see cref="PlayerNames.ShowName"/>.</param>
    public void SetPlayerName(string name, int seat = 0) => (_tag.Order, _tag.Name) = (seat, name);

    /// <summary>Counts up or down to an amount; the first one stands there at once.</summary>
    public void SetMoney(uint amount)
    {
        if (_amount == amount)
            return;
        (_before, _amount) = (_amount ?? amount, amount);
        Count(amount, 0);
    }

    void Count(uint amount, float delay)
    {
        _counting?.Kill();
        if (_before == amount || !ActiveAndEnabled)
        {
            Write(amount, Ink.Dark);
            return;
        }
        uint before = _before;
        var tone = amount > before ? Glaze.Leaf.Base : Glaze.Coral.Base;
        Write(before, Ink.Dark);
        _counting = World
            .Tweens.To(
                0f,
                1,
                CountTime,
                share => Write((uint)Math.Round(before + ((double)amount - before) * share), tone.Mix(Ink.Dark, share * share)),
                this
            )
            .After(delay);
    }

    /// <summary>Tells beside the panel what the player got or lost. What <see cref="SetMoney"/> was told just now is counted with it.</summary>
    /// <param name="delay">Seconds until then.</param>
    /// <param name="leavesRow">His dice lie beside the panel, or are about to.</param>
    public void ShowChange(long change, float delay, bool leavesRow = false)
    {
        if (_amount is { } amount)
            Count(amount, delay);
        var (tile, seen) = (_changeTile, _changeTile.Object.GetOrAdd<OpacityGroup>());
        var glaze = change > 0 ? Glaze.Leaf : Glaze.Coral;
        tile.Look = new TileLook(glaze, Radius.Field, Edge.Small, Gloss: false);
        _change.On(glaze).Content = (change > 0 ? "+" : "\u2212") + Formatter.FormatUint((uint)Math.Abs(change));
        World.Tweens.Kill(tile);
        bool isTop = PlayerViewPositionType is PlayerViewPositionType.TopLeft or PlayerViewPositionType.TopRight;
        float aside = isTop ? -AboveDice : AboveDice;
        tile.Rect.AnchoredPosition = tile.Rect.AnchoredPosition with { Y = leavesRow ? aside : 0 };
        tile.Object.Active = true;
        (seen.Opacity, tile.Rect.LocalScale) = (0, new Vector3(.5f, .5f, 1));
        World
            .Tweens.Sequence(tile)
            .Rest(delay)
            .Call(() => seen.Opacity = 1)
            .Append(tile.Rect.ScaleTo(1, Pace.WindowIn).By(Eases.Back))
            .Rest(ChangeTime)
            .Append(seen.FadeTo(0, Pace.Change))
            .Call(() => tile.Object.Active = false);
    }

    void Write(uint amount, SKColor color) => (_money.Content, _money.Color) = (Formatter.FormatUint(amount), color);

    public void ActivateBotIndicator(bool isVisible) => _avatar.IsBot = isVisible;

    /// <summary>The player is out of the match: his panel loses its colour.</summary>
    /// <param name="isBlinking">Draws the eye to it, as the lesson does.</param>
    public void ActivateBankruptIndicator(bool isVisible, bool isBlinking = false)
    {
        var fade = _bankruptIndicator.GetOrAdd<OpacityGroup>();
        World.Tweens.Kill(fade);
        fade.Opacity = 1;
        if (isBlinking)
            fade.FadeTo(.2f, BlinkTime).Endless(backAndForth: true);
        _bankrupt = isVisible;
        _bankruptIndicator.Active = isVisible;
        _wealth.Active = !isVisible;
        Dress();
    }

    void Dress()
    {
        var glaze = _bankrupt ? Glaze.Slate : _color.Glaze();
        _tile.Look = new TileLook(glaze, Radius.Panel, Edge.Button, Gloss: false, Ornament: .07f);
        _avatar.Glaze = glaze;
        _avatar.Opacity = _bankrupt ? .6f : 1;
        _name.On(glaze);
        (_sign.Picture, _sign.Tone) = (_color.Sign(), glaze.Text);
        _plate.Look = new PlateLook(Paper.Warm, Radius.Field, glaze.Edge.Faint(.35f), 2, Lower: SKColors.White);
    }

    /// <summary>Lights the panel of whoever has the turn.</summary>
    public void SetTurn(bool isOn)
    {
        _isOnTurn = isOn;
        ShowTurn();
    }

    /// <summary>Shows how much of his time to decide is left, from 1 down to 0: 0 while he has nothing to decide.</summary>
    public void SetProgress(float progress)
    {
        bool changes = progress > 0 != _progress > 0;
        _progress = progress;
        // Steps of a pixel: nobody sees finer ones.
        float shown = MathF.Ceiling(progress * BarWidth) / BarWidth;
        if (_bar.Value != shown)
            _bar.Jump(shown);
        if (progress is 0 or > HasteThreshold)
            SetHaste(0);
        if (changes)
            ShowTurn();
    }

    void ShowTurn()
    {
        _light.Object.Active = _border.Object.Active = _isOnTurn || _progress > 0;
        _bar.Object.Active = _progress > 0;
        ArrangePlate(_progress > 0);
    }

    void SetHaste(float share)
    {
        var glaze = Haste[(int)(share * (Haste.Length - 1) + .5f)];
        if (_bar.Glaze != glaze)
            _bar.Glaze = glaze;
    }

    protected override void OnUpdate()
    {
        if (!_light.Object.Active)
            return;
        // Rises and falls in straight lines.
        double time = World.Clock.Time % (2 * BorderAnimationTime);
        float wave = Math.Clamp((BorderAnimationTime - Math.Abs((float)time - BorderAnimationTime)) / BorderAnimationTime, 0, 1);
        _light.Opacity = _border.Opacity = 1 + (FaintBorder - 1) * wave;
        if (_progress is > 0 and <= HasteThreshold)
            SetHaste(wave);
    }

    /// <summary>Lets this client's player throw something at the one of this panel.</summary>
    public void ClearBind(Action onThrow)
    {
        _throwEmojiButton.ClearBind(onThrow);
        _throwEmojiButton.Object.Active = true;
    }

    /// <summary>Where thrown things leave a player and reach him.</summary>
    public Transform ThrowSmilePoint => _avatar.Object.Children.First(part => part.Name == "Throw").Transform;

    /// <summary>What the player wants to say. It grows, stays for a moment and is gone; another one takes its place.</summary>
    public void ShowSmile(Sprite smile)
    {
        _smiling?.Stop();
        _smile.Sprite = smile;
        _smiling = StartRoutine(Smile());
    }

    IEnumerator Smile()
    {
        for (float time = 0; time < SmileAnimationDuration; time += World.Clock.Delta)
        {
            SetSmile(Math.Min(1, time * SmileScaleCoeficient), Math.Min(1, time));
            yield return null;
        }
        yield return Wait.Seconds(SmileDisplayDuration);
        SetSmile(0, 0);
    }

    void SetSmile(float scale, float opacity)
    {
        _smile.Transform.LocalScale = new Vector3(scale, scale, 1);
        _smile.Color = SKColors.White.Faint(opacity);
    }

    public void ShowDiceSumText(string text)
    {
        _diceSum.Content = text;
        _diceSum.Object.Parent!.Active = true;
    }

    public void HideDiceSumText() => _diceSum.Object.Parent!.Active = false;

    /// <summary>Says what the player is doing, in the place of what he has thrown.</summary>
    public void ShowHintBubble(LocaleKey key)
    {
        HideDiceSumText();
        _hint.Object.Active = true;
        _hint.SetTextLocaleKey(key);
    }

    public void HideHintBubble() => _hint.Object.Active = false;

    static Glaze Between(Glaze a, Glaze b, float share) =>
        new(a.Light.Mix(b.Light, share), a.Base.Mix(b.Base, share), a.Edge.Mix(b.Edge, share), a.Text.Mix(b.Text, share));
}
