using System.Diagnostics;

namespace Tests;

/// <summary>For what cannot share the tests' process, such as being killed.</summary>
static class OwnProcess
{
    /// <summary>Starts an explicit test, which finds its orders in a variable of the environment.</summary>
    public static Process Start(string test, string variable, string orders)
    {
        string[] arguments = [typeof(TestHost).Assembly.Location, "-explicit", "only", "-method", $"*{test}"];
        return Process.Start(new ProcessStartInfo("dotnet", arguments)
        {
            RedirectStandardOutput = true,
            Environment = { [variable] = orders },
        })!;
    }
}
