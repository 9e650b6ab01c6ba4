namespace Tervani;

/// <summary>A <see cref="SmartProperty{T}"/> seen without its type.</summary>
[FormerlyKnownAs("Tervani.Data.ISmartProperty")]
public interface ISmartProperty
{
    event Action<ISmartProperty>? ValueChanged;

    object? Value { get; set; }
}

/// <summary>A value that tells when it changes.</summary>
[FormerlyKnownAs("Tervani.SmartProperty")]
public class SmartProperty<T>(T? storedValue = default) : ISmartProperty
{
    public event Action<T?>? ValueChanged;

    /// <summary>Raised with the new value and the old.</summary>
    public event Action<T?, T?>? ValueChangedFrom;

    public event Action<ISmartProperty>? SmartPropertyValueChanged;

    event Action<ISmartProperty>? ISmartProperty.ValueChanged
    {
        add => SmartPropertyValueChanged += value;
        remove => SmartPropertyValueChanged -= value;
    }

    public T? Value
    {
        get => storedValue;
        set
        {
            var old = storedValue;
            if (Update(value)) SendUpdateEvent(old);
        }
    }

    object? ISmartProperty.Value
    {
        get => Value;
        set => Value = (T?)value;
    }

    public static implicit operator T?(SmartProperty<T>? cell) => cell is null ? default : cell.Value;

    public static implicit operator SmartProperty<T>(T? value) => new(value);

    /// <summary>Stores a value without telling anybody; true if it differs.</summary>
    public bool Update(T? value)
    {
        if (EqualityComparer<T>.Default.Equals(value, storedValue)) return false;
        storedValue = value;
        return true;
    }

    /// <summary>Tells of a change that <see cref="Update"/> has made.</summary>
    public void SendUpdateEvent(T? oldValue)
    {
        ValueChange();
        ValueChanged?.Invoke(storedValue);
        ValueChangedFrom?.Invoke(storedValue, oldValue);
        SmartPropertyValueChanged?.Invoke(this);
    }

    public override string ToString() => storedValue?.ToString() ?? "null";

    /// <summary>Called on a change, before the events.</summary>
    protected virtual void ValueChange() { }

    // Nothing here calls what follows.

    public object? ContentObject => Value;
}
