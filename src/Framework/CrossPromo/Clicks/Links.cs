using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Links come from a server, and a system opens much more than pages: files and programs too.</summary>
static class Links
{
    /// <summary>Hands a link to the system; false if there is none or it was refused.</summary>
    public static bool Open(string? link)
    {
        if (string.IsNullOrEmpty(link) || !MayOpen(link)) return false;
        Phone.Sdk<IUrlOpener>().Open(link);
        return true;
    }

    /// <summary>Whether it names a web page or a page of a store. Any other is logged.</summary>
    public static bool MayOpen(string link)
    {
        if (Uri.TryCreate(link, UriKind.Absolute, out var address)
            && address.Scheme is "http" or "https" or "market" or "amzn" or "samsungapps") return true;
        if (link.StartsWith(AndroidStore.SamsungLink, StringComparison.Ordinal)) return true;
        Log.Warning($"[CP] Refused to open a link that leads to no web page or store: {link}");
        return false;
    }
}
