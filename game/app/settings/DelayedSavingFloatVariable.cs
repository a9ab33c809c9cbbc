namespace Mercavia;

/// <summary>A number that changes many times a second, such as a slider's: it reaches the disk with the next <see cref="DataSaver.Save"/> of anybody.</summary>
public sealed class DelayedSavingFloatVariable(string key, float defaultValue) : IVariable<float>
{
    float _value = DataSaver.GetFloat(key, defaultValue);

    public float Value
    {
        get => _value;
        set => DataSaver.SetFloat(key, _value = value);
    }
}
