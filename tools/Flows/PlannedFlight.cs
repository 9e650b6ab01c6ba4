using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Flows;

/// <summary>A flight of the career as somebody flies it who has finished all before it.</summary>
/// <param name="Number">Its place in the career, from 1.</param>
/// <param name="Level">What it is made of; a later round has the same one.</param>
/// <param name="Tasks">The lines of its flow that have their turn, in the order in which they run.</param>
/// <param name="News">What no flight before it had: the titles of tasks, and who travels together.</param>
public sealed record PlannedFlight(int Number, LevelSO Level, List<BaseTaskSo> Tasks, List<string> News)
{
    /// <summary>A career of so many flights, the first at index 0.</summary>
    public static List<PlannedFlight> Career(LevelDatabaseSO levels, int flights)
    {
        var known = new HashSet<string>();
        var parties = Content.Asset<TravelParties>("TravelParties");
        return [.. Enumerable.Range(1, flights).Select(Plan)];

        PlannedFlight Plan(int number)
        {
            var level = levels.Levels[levels.GetProgressionIndex(number)];
            List<BaseTaskSo> tasks = [.. FlowPlan.Build(level.TaskFlow, number - 1)
                .Where(record => !record.PlacementSuppressed).Select(record => record.TaskData)];
            var all = TaskGroupSO.Unfold(tasks).Select(task => task.TaskName).Append(parties.On(number)?.Name ?? "");
            return new(number, level, tasks, [.. all.Where(name => name.Length > 0 && known.Add(name))]);
        }
    }

    /// <summary>The share of both flights' lines that come in the same order in the other.</summary>
    public float ShareWith(PlannedFlight other) =>
        2f * InTheSameOrder(Tasks, other.Tasks) / (Tasks.Count + other.Tasks.Count);

    /// <summary>How many of its tasks another flight has not.</summary>
    public int NewSince(PlannedFlight other)
    {
        var left = other.Tasks.ToList();
        return Tasks.Count(task => !left.Remove(task));
    }

    static int InTheSameOrder(List<BaseTaskSo> one, List<BaseTaskSo> other)
    {
        // The most that the lines read so far have in common with each beginning of the other flow.
        var most = new int[other.Count + 1];
        foreach (var task in one)
        {
            var before = 0;
            for (var end = 1; end <= other.Count; end++)
            {
                var with = other[end - 1] == task ? before + 1 : Math.Max(most[end], most[end - 1]);
                (before, most[end]) = (most[end], with);
            }
        }
        return most[^1];
    }
}
