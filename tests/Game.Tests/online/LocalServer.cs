using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Vorn.Tests;

/// <summary>A server on this machine that knows a few pages and remembers what it was asked.</summary>
sealed class LocalServer : IDisposable
{
    readonly HttpListener listener = new();
    volatile bool isClosed;

    public List<string> Asked { get; } = [];
    public string Address { get; }

    /// <param name="answer">The page for a path; none is an error 404.</param>
    public LocalServer(Func<HttpListenerRequest, string?> answer)
    {
        using (var free = new TcpListener(IPAddress.Loopback, 0))
        {
            free.Start();
            Address = $"http://localhost:{((IPEndPoint)free.LocalEndpoint).Port}/";
        }
        listener.Prefixes.Add(Address);
        listener.Start();
        _ = Task.Run(Serve);

        async Task Serve()
        {
            try
            {
                while (true)
                {
                    var call = await listener.GetContextAsync();
                    lock (Asked)
                        Asked.Add(call.Request.RawUrl!);
                    string? page = answer(call.Request);
                    call.Response.StatusCode = page is null ? 404 : 200;
                    call.Response.Close(Encoding.UTF8.GetBytes(page ?? ""), true);
                }
            }
            catch (Exception) when (isClosed) { } // otherwise it would be reported in the middle of a later test
        }
    }

    public void Dispose()
    {
        isClosed = true;
        listener.Close();
    }
}
