namespace Sunmerra.Flow;

/// <summary>A bar that shows how far the flight has come between two of its tasks.</summary>
public interface IFlightProgressBar
{
    BaseTaskSo? ProgressStartTask { get; }

    BaseTaskSo? ProgressEndTask { get; }
}
