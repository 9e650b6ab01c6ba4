/*
 * Fills a tester panel with values from the device, the metadata service and the configuration.
 */
using Tervani.Native;
using Tervani.Tester;

namespace Tervani.Consent;

/// <summary>Shows the app's identifiers, for copying.</summary>
public sealed class ApplicationMetadataFoldout : ITesterGUIFoldout
{
    public string Name => "Application Metadata";

    public void FillContent(IElementFactory factory)
    {
        factory.AddCopiableValue("App identifier", Phone.Facts.PackageId);
        // A missing service and an empty identifier both end in the label; the identifier is empty
        // until the service has been initialized.
        if (Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier is { Length: > 0 } identifier)
            factory.AddCopiableValue("StoreApplicationIdentifier", identifier);
        else
            factory.AddLabel("StoreApplicationIdentifier: No metadata service or value not set");
        // Read from the configuration directly, so it needs no metadata service.
        factory.AddCopiableValue("AppStore Id (meta)", ApplicationMetadataConfigNode.Live.appStoreId);
    }
}
