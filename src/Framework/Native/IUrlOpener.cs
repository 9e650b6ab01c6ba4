namespace Tervani.Native;

/// <summary>The system's way of opening a link in whichever app is meant for it.</summary>
public interface IUrlOpener
{
    void Open(string url);
}
