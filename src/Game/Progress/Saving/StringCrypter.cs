using System.Text;

namespace Sunmerra.Progress;

/// <summary>The outer layer of the save files: UTF-8 as Base64. It discourages editing and protects nothing.</summary>
public static class StringCrypter
{
    /// <summary>A text as it stands in a file.</summary>
    public static string EncodeBase64(string plain) => Convert.ToBase64String(Encoding.UTF8.GetBytes(plain));

    /// <summary>The text in a file's content. Throws a <see cref="FormatException"/> when it is not Base64.</summary>
    public static string DecodeBase64(string encoded) => Encoding.UTF8.GetString(Convert.FromBase64String(encoded));
}
