namespace Engine;

/// <summary>A piece of behaviour or data on a <see cref="SceneObject"/>.</summary>
public abstract class Component : Entity
{
    bool enabled = true;
    bool isCreated;
    bool isStarted;
    Scope? whileEnabled;
    Scope? whileAlive;

    protected Component() => Class = ComponentClass.Of(GetType());

    internal enum Call { Create, Enable, Start, Step, LateStep, Disable, Destroy }

    /// <summary>The object that carries this component.</summary>
    public SceneObject Object { get; internal set; } = null!;

    /// <summary>The component's own switch. It runs only while its object is active as well.</summary>
    [Authored]
    public bool Enabled
    {
        get => enabled;
        set
        {
            enabled = value;
            if (Object is not null) Refresh();
        }
    }

    public sealed override bool IsActive => enabled && !IsDestroyed && Object.IsActive;

    /// <summary>Undone at the next disable call.</summary>
    protected Scope WhileEnabled => whileEnabled ??= new Scope();

    /// <summary>Undone when the component is destroyed.</summary>
    protected Scope WhileAlive => whileAlive ??= new Scope();

    internal ComponentClass Class { get; }

    /// <summary>Whether the last of its enable and disable calls was the enable.</summary>
    internal bool IsRunning { get; private set; }

    /// <summary>Counts the disable calls; routines end when it changes.</summary>
    internal int Disablings { get; private set; }

    /// <summary>Runs a routine's first step now and the others later, while this component is enabled.</summary>
    public Routine Run(IEnumerator<Wait> steps) => World.Current.Scheduler.Run(this, steps);

    /// <summary>Ends all routines of this component without their remaining steps.</summary>
    public void StopRoutines() => World.Current.Scheduler.StopRoutines(this);

    /// <summary>Makes a call after some game time, unless this component is destroyed first.</summary>
    public Tween After(float seconds, Action call) => Tween.After(this, seconds, call);

    /// <summary>
    /// Reports authored values that cannot be right. Called by the content check, before any creation.
    /// </summary>
    public virtual void Check(Problems problems) { }

    public override string ToString() => $"{Object?.Path}:{GetType().Name}";

    /// <summary>Once, the first time the object is active in the tree, even if this component is disabled.</summary>
    protected virtual void OnCreate() { }

    protected virtual void OnEnable() { }

    /// <summary>Once, before the first step.</summary>
    protected virtual void OnStart() { }

    protected virtual void Step() { }

    /// <summary>After all steps, tweens and figures of the frame.</summary>
    protected virtual void LateStep() { }

    protected virtual void OnDisable() { }

    /// <summary>Only for components that were created. The component is still alive during the call.</summary>
    protected virtual void OnDestroy() { }

    internal void CreateIfDue()
    {
        if (isCreated || IsDestroyed || !Object.IsActive) return;
        isCreated = true;
        Make(Call.Create);
    }

    /// <summary>Makes whichever of the creation, enable and disable calls is due.</summary>
    internal void Refresh()
    {
        CreateIfDue();
        if (!IsActive) StopRunning();
        else if (!IsRunning && !IsDoomed) Begin();
    }

    internal void StartIfDue()
    {
        if (!IsRunning || isStarted || IsDoomed) return;
        isStarted = true;
        Make(Call.Start);
        if (IsRunning) World.Current.Lifecycle.Join(this);
    }

    internal void StopRunning()
    {
        if (!IsRunning) return;
        IsRunning = false;
        Disablings++;
        World.Current.Lifecycle.Leave(this);
        Make(Call.Disable);
        whileEnabled?.Dispose();
    }

    internal void TakeLeave()
    {
        if (!isCreated || IsDestroyed) return;
        Make(Call.Destroy);
        whileEnabled?.Dispose();
        whileAlive?.Dispose();
    }

    internal void Bury()
    {
        World.Current.Index.Remove(this);
        Die();
    }

    internal override void DestroyNow()
    {
        if (IsDestroyed) return;
        StopRunning();
        TakeLeave();
        Bury();
        Object.Detach(this);
    }

    /// <summary>A failing component is logged and must not take the frame down with it.</summary>
    internal void Make(Call call)
    {
        try
        {
            switch (call)
            {
                case Call.Step: Step(); break;
                case Call.LateStep: LateStep(); break;
                case Call.Create: OnCreate(); break;
                case Call.Enable: OnEnable(); break;
                case Call.Start: OnStart(); break;
                case Call.Disable: OnDisable(); break;
                case Call.Destroy: OnDestroy(); break;
            }
        }
        catch (Exception failure)
        {
            EngineLog.Exception(failure, $"{this} failed in {call}");
        }
    }

    void Begin()
    {
        IsRunning = true;
        if (isStarted) World.Current.Lifecycle.Join(this);
        else World.Current.Lifecycle.StartLater(this);
        Make(Call.Enable);
    }
}
