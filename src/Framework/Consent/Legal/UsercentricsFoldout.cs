using Tervani.Tester;

namespace Tervani.Consent;

/// <summary>Lets a tester see the banner again, in any of its layouts. Nothing is saved.</summary>
public sealed class UsercentricsFoldout : ITesterGUIFoldout
{
    public string Name => "Usercentrics";

    public void FillContent(IElementFactory factory)
    {
        var node = UsercentricsConfigNode.Live;
        factory.AddDropdownField(
            "Popup layout", Choose, Enum.GetNames<UsercentricsPopupLayout>(), node.popupLayout.ToString());

        void Choose(string name)
        {
            if (Enum.TryParse(name, out UsercentricsPopupLayout layout))
                (node.popupLayout, node.forcePopupDisplay) = (layout, true);
        }
    }
}
