using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests.Services;

/// <summary>A real server on the loopback address that gives every request the same bytes.</summary>
public sealed class LoopbackServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly List<Socket> connections = [];

    public LoopbackServer()
    {
        listener.Start();
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Address => $"http://{listener.LocalEndpoint}";

    /// <summary>Head and body, one character to the byte. With null it keeps the line open and says nothing.</summary>
    public string? Answer { get; set; }

    /// <summary>The last request, head and body.</summary>
    public string Received { get; private set; } = "";

    public static string Http(int status, string body, string header = "Server: test", int? claimedLength = null) =>
        $"HTTP/1.1 {status} Status\r\n{header}\r\nConnection: close\r\n"
        + $"Content-Length: {claimedLength ?? body.Length}\r\n\r\n{body}";

    /// <summary>Steps a world at about a player's pace, since a socket knows no other.</summary>
    public static void WaitUntil(TestHost host, Func<bool> condition) =>
        host.RunUntil(() => SpinWait.SpinUntil(condition, 10), seconds: 60);

    public void Dispose()
    {
        listener.Dispose();
        lock (connections) connections.ForEach(connection => connection.Dispose());
    }

    void Serve()
    {
        try
        {
            while (true)
            {
                var connection = listener.AcceptSocket();
                lock (connections) connections.Add(connection);
                Received = Read(connection);
                if (Answer is not { } answer) continue;
                connection.Send(Encoding.Latin1.GetBytes(answer));
                connection.Shutdown(SocketShutdown.Send);
            }
        }
        catch (Exception ended) when (ended is SocketException or InvalidOperationException) { }
    }

    static string Read(Socket connection)
    {
        var (text, buffer) = ("", new byte[4096]);
        while (!IsWhole(text) && connection.Receive(buffer) is > 0 and var count)
            text += Encoding.UTF8.GetString(buffer, 0, count);
        return text;
    }

    static bool IsWhole(string request) => request.Split("\r\n\r\n") is [var head, var body]
        && (body.Length > 0 || !head.Contains("Content-Length"));
}
