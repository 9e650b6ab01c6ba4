namespace Tervani.Worker;

/// <summary>A piece of work for a <see cref="Worker{T}"/>, which may take many frames.</summary>
public abstract class Task
{
    public enum State { Idle, Running, Succeded, Failed, Aborted }

    public State CurrentState { get; private set; }

    public bool IsFinished => CurrentState > State.Running;

    public virtual void Execute() => CurrentState = State.Running;

    public virtual void Abort() => CurrentState = State.Aborted;

    /// <summary>Whether it still makes sense when its turn comes.</summary>
    public virtual bool IsValidTask() => true;

    /// <summary>Whether it would undo an earlier task, so that neither need run.</summary>
    public abstract bool WouldCancel(Task task);

    public abstract bool IsTheSameAs(Task task);

    protected void Success() => CurrentState = State.Succeded;

    protected void Fail() => CurrentState = State.Failed;
}
