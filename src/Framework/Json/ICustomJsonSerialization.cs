namespace Tervani;

/// <summary>An object that writes and reads itself.</summary>
public interface ICustomJsonSerialization
{
    PropertyTree Serialize();

    void Deserialize(PropertyTree tree);
}
