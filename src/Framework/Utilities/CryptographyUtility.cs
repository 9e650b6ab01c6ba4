using System.Diagnostics.CodeAnalysis;
using System.Text;

namespace Tervani;

/// <summary>Digests that tell whether a text has changed. They protect nothing.</summary>
public static class CryptographyUtility
{
    /// <summary>The digest as 32 lower-case hexadecimal digits.</summary>
    [SuppressMessage("Security", "CA5351", Justification = "It names files and versions, and guards nothing.")]
    public static string MD5(byte[] data) => Convert.ToHexStringLower(System.Security.Cryptography.MD5.HashData(data));

    /// <summary>The digest of a text's UTF-8 bytes.</summary>
    public static string MD5(string input) => MD5(Encoding.UTF8.GetBytes(input));
}
