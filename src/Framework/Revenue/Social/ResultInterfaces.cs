using Engine.Picture;

namespace Tervani.Revenue;

/// <summary>What every answer of the social network holds.</summary>
public interface IResult
{
    string? Error { get; }
    bool Cancelled { get; }
    IReadOnlyDictionary<string, object?>? ResultDictionary { get; }
    string? RawResult { get; }
}

/// <summary>All but <see cref="IsLoggedIn"/> is null if the answer carries no token.</summary>
public interface ILoginResult : IResult
{
    bool IsLoggedIn { get; }
    string? AuthenticationTokenString { get; }
    string? UserId { get; }
    string? AccessTokenString { get; }
    DateTime? ExpirationTime { get; }
    IReadOnlyList<string>? Permissions { get; }
}

public interface IGraphApiResult : IResult
{
    IReadOnlyList<object?>? ResultList { get; }

    /// <summary>Only where the answer is a picture.</summary>
    Texture? Texture { get; }
}

public interface IShareResult : IResult
{
    string? PostId { get; }
}

public interface IInviteResult : IResult
{
    string? RequestId { get; }
    IReadOnlyList<string> Recipients { get; }
}
