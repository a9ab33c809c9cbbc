/*
 * Filters one tone sample by sample: `Set` works out the coefficients from a layer, and `Next`
 * carries two states from call to call.
 */
namespace Mercavia.Engine;

/// <summary>Keeps the low, the high or a band of a tone.</summary>
struct Filter
{
    float _g,
        _k,
        _low,
        _band,
        _high,
        _one,
        _two;

    public void Set(Layer layer, float way, int rate)
    {
        float from = layer.Low + layer.High + layer.Band;
        (_low, _band, _high) = (layer.Low > 0 ? 1 : 0, layer.Band > 0 ? 1 : 0, layer.High > 0 ? 1 : 0);
        // Glides evenly in pitch: from 400 to 1600 Hz, a `way` of .5 gives 800.
        float hz = layer.Sweep > 0 ? layer.Sweep * MathF.Pow(from / layer.Sweep, way) : from;
        _g = MathF.Tan(MathF.PI * Math.Min(hz / rate, .45f));
        _k = 1 / layer.Q;
    }

    public float Next(float sample)
    {
        // Without a filter frequency `_g` is 0 and the tone passes unchanged.
        if (_g == 0)
            return sample;
        float high = (sample - (_k + _g) * _one - _two) / (1 + _g * (_g + _k));
        float band = _g * high + _one,
            low = _g * band + _two;
        _one = _g * high + band;
        _two = _g * band + low;
        return _low * low + _band * _k * band + _high * high;
    }
}
