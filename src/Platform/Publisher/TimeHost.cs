namespace Platform.Publisher;

/// <summary>A server that is only asked for the date on its answer, which is the machine's own.</summary>
public abstract class TimeHost(string hostName) : PublisherHost("time", hostName)
{
    /// <summary>How far its clock is ahead of the machine's, to play a device whose clock is wrong.</summary>
    public TimeSpan Lead { get; set; }

    protected override HttpResponseMessage Respond(HttpRequestMessage request, string body) =>
        new() { Headers = { Date = Clock.UtcNow + Lead } };
}

public sealed class FirstTimeHost() : TimeHost("time.tervani.example");

public sealed class SecondTimeHost() : TimeHost("clock.tervani.example");
