namespace Mercavia;

/// <summary>Makes something new with every call.</summary>
public interface IFactory<out TResult>
{
    TResult Create();
}

/// <summary>Makes something new out of what it is given.</summary>
public interface IFactory<in TArgs, out TResult>
{
    TResult Create(TArgs args);
}
