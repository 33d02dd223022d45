using System.Net.NetworkInformation;
using Engine;

namespace System.Networok;

/// <summary>What came back: the status and the text, or why there is neither.</summary>
public sealed record WebResponse(int Status, string Text, string? Error = null);

/// <summary>Something asked of a server. Each kind decides what an answer means.</summary>
public abstract class RequestBase
{
    public string Url { get; set; } = "";

    /// <summary>With a form it is sent to the server, without one only read.</summary>
    public IReadOnlyDictionary<string, string>? Form { get; set; }
    public Dictionary<string, string> RequestHeader { get; set; } = [];

    /// <summary>Called once; without a network, with nothing.</summary>
    public abstract void ResponseCallback(WebResponse? response);

    /// <summary>Whoever starts it need not wait for it.</summary>
    public IEnumerator<Wait> Send()
    {
        if (WebRequestManager.IsAvailable && (NetworkInterface.GetIsNetworkAvailable() || WebRequestManager.IsOwnMachine(Url)))
            yield return Wait.For(WebRequestManager.Instance!.Send(this));
        else
            ResponseCallback(null);
    }
}

/// <summary>Carries requests in the background.</summary>
public sealed partial class WebRequestManager : SingletonComponent<WebRequestManager>
{
    const int kMostBytes = 1 << 20;

    static readonly HttpClient client = new() { Timeout = TimeSpan.FromSeconds(15), MaxResponseContentBufferSize = kMostBytes };
    int running;

    public bool IsConnected => running > 0;

    public IEnumerator<Wait> Send(RequestBase request)
    {
        running++;
        try
        {
            var answer = Task.Run(() => Ask(request));
            yield return Wait.Until(() => answer.IsCompleted);
            request.ResponseCallback(answer.Result);
        }
        finally
        {
            running--;
        }
    }

    /// <summary>What does not leave this machine need not be encrypted.</summary>
    internal static bool IsOwnMachine(string address) => Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsLoopback;

    static async Task<WebResponse> Ask(RequestBase request)
    {
        if (!IsOwnMachine(request.Url) && !Device.IsSafeAddress(request.Url))
            return new(0, "", $"Not a safe address: {request.Url}");
        try
        {
            using var message = new HttpRequestMessage(request.Form is null ? HttpMethod.Get : HttpMethod.Post, request.Url);
            if (request.Form is { } form)
                message.Content = new FormUrlEncodedContent(form);
            foreach (var (name, value) in request.RequestHeader)
                message.Headers.TryAddWithoutValidation(name, value);
            using var response = await client.SendAsync(message);
            return new((int)response.StatusCode, await response.Content.ReadAsStringAsync());
        }
        catch (Exception e)
            when (e is HttpRequestException or OperationCanceledException or UriFormatException or InvalidOperationException)
        {
            return new(0, "", e.Message);
        }
    }
}
