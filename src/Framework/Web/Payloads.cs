using System.Text;

namespace Tervani;

/// <summary>What a <see cref="WebRequest"/> sends.</summary>
public interface IWebRequestPayload
{
    string Payload { get; }

    string ContentType { get; }

    /// <summary>The method of a request that is made with it.</summary>
    string DefaultMethod { get; }

    /// <summary>Whether the text is appended to the address.</summary>
    bool AttachToUri { get; }

    /// <summary>The body, if there is one.</summary>
    byte[]? BinaryData { get; }
}

/// <summary>A query behind the address.</summary>
public sealed record UrlEncodedPayload(string Payload) : IWebRequestPayload
{
    public string ContentType => "application/x-www-form-urlencoded";

    public string DefaultMethod => HttpMethod.Get.Method;

    public bool AttachToUri => true;

    public byte[]? BinaryData => null;

    /// <summary>Values are escaped; keys are taken as they stand.</summary>
    public static UrlEncodedPayload CreateFromDictionary(IEnumerable<KeyValuePair<string, string>>? parameters) =>
        new(string.Concat((parameters ?? []).Select((parameter, index) =>
            $"{(index == 0 ? '?' : '&')}{parameter.Key}={Uri.EscapeDataString(parameter.Value)}")));
}

/// <summary>A JSON body.</summary>
public sealed record JsonPayload(string Payload) : IWebRequestPayload
{
    internal const string MediaType = "application/json";

    public string ContentType => MediaType;

    public string DefaultMethod => HttpMethod.Post.Method;

    public bool AttachToUri => false;

    public byte[]? BinaryData { get; set; } = Encoding.UTF8.GetBytes(Payload);

    public static JsonPayload CreatePostFromObject(object value) => new(Json.SerializeToString(value));
}

/// <summary>An object in the framework's JSON, as a body for code that uses <see cref="Web"/> directly.</summary>
public sealed class JsonHttpContent(object value, Encoding? encoding = null)
    : StringContent(Json.SerializeToString(value), encoding ?? Encoding.UTF8, JsonPayload.MediaType);
