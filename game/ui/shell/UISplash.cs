using System.Collections;
using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>A logo on a plain ground, filling the screen. A press anywhere, and any key, is the wish to skip it.</summary>
public partial class UISplash : BaseView
{
    const float BackgroundChangeTime = .5f,
        LogoTime = Pace.Screen;

    Image _image = null!;
    Button _button = null!;
    Surface _currentBackground = null!,
        _nextBackground = null!;
    SKColor _color = SKColors.Black;

    /// <summary>Somebody pressed.</summary>
    public bool SkipAsked { get; private set; }

    protected override void OnCreate() => _button.Clicked.Keep(() => SkipAsked = true);

    protected override void OnUpdate()
    {
        var keyboard = World.Input.Keyboard;
        SkipAsked |= keyboard.Known.Any(key => keyboard[key].Pressed);
    }

    public override void BindInteractiveUIElements(IUIBinder binder, int id) => _button.BindSource(binder, EventSource.WndSplashSkip, id);

    public bool NeedToChangeBackground(SKColor color) => _color != color;

    /// <summary>Lets the ground take another colour and waits until it has.</summary>
    public IEnumerator ChangeBackgroundColors(SKColor next)
    {
        _color = next;
        _nextBackground.Look = new PlateLook(next, 0);
        _nextBackground.MakeTransparent();
        _nextBackground.FadeTo(1, BackgroundChangeTime);
        yield return Wait.Seconds(BackgroundChangeTime);
        _currentBackground.Look = _nextBackground.Look;
    }

    public void SetTexture(Sprite? texture) => _image.SetSprite(texture);

    public virtual void SetSizeDelta(Vector2 size) => _image.Rect.Size = size;

    public void ShowLogo()
    {
        _image.Transform.LocalScale = new Vector3(Pace.WindowFrom, Pace.WindowFrom, 1);
        _image.Transform.ScaleTo(1, LogoTime);
        _image.FadeTo(1, LogoTime);
    }

    /// <summary>Lets the logo go and waits until it has.</summary>
    public IEnumerator HideLogo()
    {
        _image.FadeTo(0, LogoTime);
        yield return Wait.Seconds(LogoTime);
    }
}

/// <summary>Shows every logo as large as its template has it, whatever the screen.</summary>
public sealed class UISplash_NonScalable : UISplash
{
    public override void SetSizeDelta(Vector2 size) { }
}
