namespace Mercavia.Engine;

/// <summary>A string: a short noise that runs round in a loop as long as one swing, a little duller each time.</summary>
sealed class PluckedString
{
    readonly float[] _loop;
    readonly float _keep,
        _tune;
    float _last,
        _dull,
        _tuned;
    int _at;

    public PluckedString(float hz, Layer layer, int rate, Random chance)
    {
        // Averaging neighbours delays by half a sample; what is left over beyond whole samples the last filter adds.
        float swing = rate / hz - .5f;
        _loop = new float[Math.Max(2, (int)(swing - .2f))];
        float rest = swing - _loop.Length;
        _tune = (1 - rest) / (1 + rest);
        float decay = layer.Decay > 0 ? layer.DecayOf(hz) : 2;
        _keep = MathF.Pow(10, -3 / (hz * decay));
        float soft = 0,
            sum = 0;
        for (int i = 0; i < _loop.Length; i++)
            sum += _loop[i] = soft += (chance.NextSingle() * 2 - 1 - soft) * (.08f + .9f * layer.Bright * layer.Bright);
        float peak = 0;
        for (int i = 0; i < _loop.Length; i++)
            peak = Math.Max(peak, Math.Abs(_loop[i] -= sum / _loop.Length));
        for (int i = 0; i < _loop.Length; i++)
            _loop[i] /= peak;
    }

    public float Next()
    {
        float now = _loop[_at],
            dull = (now + _last) / 2 * _keep;
        _last = now;
        float tuned = _tune * (dull - _tuned) + _dull;
        _dull = dull;
        _tuned = tuned;
        _loop[_at] = tuned;
        _at = (_at + 1) % _loop.Length;
        return now;
    }
}
