namespace Kelvo;

/// <summary>A component on a scene object that dispatches actions or reads the state, without being rendered from it.</summary>
public abstract class Behaviour<TState, TAction> : Engine.Component
    where TState : BaseStateContainer, new()
    where TAction : class
{
    protected abstract Store<TState, TAction> GetStore();

    protected void Dispatch(TAction action) => GetStore().Dispatch(action);
}
