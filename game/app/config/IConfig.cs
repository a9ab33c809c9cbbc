namespace Mercavia;

/// <summary>A table of settings that is read when somebody asks for it.</summary>
public interface IConfig<out T>
{
    T Config { get; }
}
