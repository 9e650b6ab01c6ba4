/*
 * Plain carriers for the answers of the social network's kit, filled once through init properties
 * and read through the interfaces. Result holds the common part and prints it, raw answer
 * included; the derived types put a line of their own before that text. LoginResult is the
 * exception and writes the common part itself, so a new field in Result's text has to be added
 * there by hand.
 */
using Engine.Picture;

namespace Tervani.Revenue;

/// <inheritdoc cref="IResult"/>
public class Result : IResult
{
    public string? Error { get; init; }
    public bool Cancelled { get; init; }
    public IReadOnlyDictionary<string, object?>? ResultDictionary { get; init; }
    public string? RawResult { get; init; }

    public override string ToString() =>
        $"{nameof(Result)} :: Error={Error}, Cancelled={Cancelled}\nRawResult:\n{RawResult}\n";
}

public sealed class LoginResult : Result, ILoginResult
{
    /// <summary>
    /// A bool of its own, so that callers need not judge success by a null token.
    /// </summary>
    public bool IsLoggedIn { get; init; }
    public string? AuthenticationTokenString { get; init; }
    public string? UserId { get; init; }
    public string? AccessTokenString { get; init; }
    public DateTime? ExpirationTime { get; init; }
    public IReadOnlyList<string>? Permissions { get; init; }

    /// <summary>Without the tokens, and without the raw answer in which they stand: this text goes into logs.</summary>
    public override string ToString() =>
        $"{nameof(LoginResult)} :: IsLoggedIn={IsLoggedIn}, UserId={UserId}, ExpirationTime={ExpirationTime:d}\n"
        + $"{nameof(Result)} :: Error={Error}, Cancelled={Cancelled}\n";
}

public sealed class GraphApiResult : Result, IGraphApiResult
{
    public IReadOnlyList<object?>? ResultList { get; init; }
    public Texture? Texture { get; init; }

    /// <summary>
    /// Says only whether a picture came, since the texture has no useful text; ResultList is not
    /// printed.
    /// </summary>
    public override string ToString() =>
        $"{nameof(GraphApiResult)} :: HasTexture={Texture is not null}\n{base.ToString()}";
}

public sealed class ShareResult : Result, IShareResult
{
    public string? PostId { get; init; }

    public override string ToString() => $"{nameof(ShareResult)} :: PostId={PostId}\n{base.ToString()}";
}

public sealed class InviteResult : Result, IInviteResult
{
    public string? RequestId { get; init; }
    /// <summary>
    /// Empty by default, so an answer without recipients can be joined and looped over without a
    /// null check. Two recipients A and B print as "A, B".
    /// </summary>
    public IReadOnlyList<string> Recipients { get; init; } = [];

    public override string ToString() =>
        $"{nameof(InviteResult)} :: RequestId={RequestId}, Recipients={string.Join(", ", Recipients)}\n"
        + base.ToString();
}
