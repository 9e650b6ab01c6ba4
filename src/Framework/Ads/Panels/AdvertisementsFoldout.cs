/*
 * Adds one AdvertisementsControllerFoldout to the panel for each ad result type the service lists.
 */
using Tervani.Tester;

namespace Tervani.Ads;

/// <summary>Lets a tester prepare and show every format by hand.</summary>
public sealed class AdvertisementsFoldout : ITesterGUIFoldout
{
    public string Name => "Advertisements Tester";

    public void FillContent(IElementFactory factory)
    {
        factory.AddLabel("Available ad units:");
        foreach (var format in AdvertisementsService.GetAdResultTypes())
        {
            // The format is known only at run time, so reflection closes the generic type, and the
            // section is used through its non-generic interface.
            var sectionType = typeof(AdvertisementsControllerFoldout<>).MakeGenericType(format);
            var section = (IGetVisualElement)ReflectionUtility.CreateInstance(sectionType, factory)!;
            factory.Add(section.GetVisualElement());
        }
    }
}
