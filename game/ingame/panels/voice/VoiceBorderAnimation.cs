using System.Numerics;
using Mercavia.Engine;
using SkiaSharp;

namespace Mercavia;

/// <summary>The line that lights up round a player's panel while he speaks, and the waves that his face sends out.</summary>
public sealed class VoiceBorderAnimation : Component
{
    const float ShowBorderDuration = .08f,
        HideBorderDuration = .3f;

    /// <summary>Seconds without a word after which he has finished.</summary>
    const float SilenceDelay = .1f;

    /// <summary>Seconds between two waves, and how long each lasts.</summary>
    const float ParticlesDelay = .2f,
        ParticleTime = .6f;

    /// <summary>How far waves spread, as shares of their size at first, for soft and for loud words.</summary>
    const float MinParticleSize = 1.12f,
        MaxParticleSize = 1.4f;

    const float Line = 6;

    Surface _border = null!;
    Surface[] _waves = [];
    int _nextWave;
    float _maxAmplitude;
    double _heardAt,
        _lastParticleTime = double.NegativeInfinity;
    bool _isLit;

    /// <param name="from">Where the waves begin.</param>
    public static VoiceBorderAnimation AddTo(SceneObject panel, Component from)
    {
        var view = panel.AddRect("Voice Border").Add<VoiceBorderAnimation>();
        view.Rect.Fill(-Line, -Line, -Line, -Line);
        // Three waves are under way at most.
        view._waves = [.. Enumerable.Range(0, 3).Select(_ => Cover(from.Object))];
        foreach (var wave in view._waves)
            wave.Look = new PlateLook(SKColors.Transparent, Radius.Button, SKColors.White, Line);
        view._border = Cover(view.Object);
        return view;

        static Surface Cover(SceneObject parent)
        {
            var cover = Kit.Surface(parent, null!).Fill();
            (cover.TakesHits, cover.Opacity) = (false, 0);
            return cover;
        }
    }

    public void SetColor(SKColor color) => _border.Look = new PlateLook(SKColors.Transparent, Radius.Panel + Line, color, Line);

    /// <summary>To be told in every frame.</summary>
    /// <param name="amplitude">How loud he is; 0 is silence.</param>
    public void SetAmplitude(float amplitude)
    {
        double now = World.Clock.RealTime;
        if (amplitude > 0)
        {
            _heardAt = now;
            _maxAmplitude = Math.Max(_maxAmplitude, amplitude);
            if (now - _lastParticleTime > ParticlesDelay)
            {
                _lastParticleTime = now;
                Emit(MinParticleSize + (MaxParticleSize - MinParticleSize) * amplitude / _maxAmplitude);
            }
        }
        bool speaks = amplitude > 0 || _isLit && now - _heardAt < SilenceDelay;
        if (speaks == _isLit)
            return;
        _isLit = speaks;
        Fade(_border, speaks ? 1 : 0, speaks ? ShowBorderDuration : HideBorderDuration);
    }

    void Emit(float size)
    {
        var wave = _waves[_nextWave++ % _waves.Length];
        World.Tweens.Kill(wave);
        World.Tweens.To(
            0f,
            1,
            ParticleTime,
            share =>
            {
                float scale = 1 + (size - 1) * share;
                (wave.Opacity, wave.Rect.LocalScale) = (1 - share, new Vector3(scale, scale, 1));
            },
            wave
        );
    }

    void Fade(Surface surface, float opacity, float seconds)
    {
        float before = surface.Opacity;
        World.Tweens.Kill(surface);
        World.Tweens.To(before, opacity, seconds, value => surface.Opacity = value, surface);
    }
}
