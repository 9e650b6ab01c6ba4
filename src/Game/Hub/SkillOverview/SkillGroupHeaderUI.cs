using Engine.Interface;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The heading above a group of skills.</summary>
public sealed class SkillGroupHeaderUI : Component
{
    [Child(".")] Label titleText = null!;

    /// <summary>Shows a group's name, behind its sign if it has one.</summary>
    public void Setup(SkillGroup group) => (titleText.Icon, titleText.Text) = (group.GroupIcon, group.GroupName);
}
