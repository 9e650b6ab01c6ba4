namespace Sunmerra.Core;

/// <summary>The game's fixed strings. Many reach saves or reports, so no value may ever change.</summary>
public static partial class Consts
{
    /// <summary>Tags of scene objects.</summary>
    public static class Tags
    {
        public const string Player = nameof(Player);
        public const string Interactable = nameof(Interactable);
    }

    /// <summary>Names of collision layers.</summary>
    public static class LayerNames
    {
        public const string Interactable = nameof(Interactable);
        public const string CutsceneObject = nameof(CutsceneObject);
    }

    /// <summary>What can be served, as cabin objects and release areas name it.</summary>
    public static class ServeItemTypeKeys
    {
        public const string WaterBottle = nameof(WaterBottle);
        public const string Napkin = nameof(Napkin);
        public const string Headphone = nameof(Headphone);
        public const string Blanket = nameof(Blanket);
        public const string Pillow = nameof(Pillow);
        public const string Painkiller = nameof(Painkiller);
        public const string Nuts = nameof(Nuts);
        public const string Chocolate = nameof(Chocolate);
        public const string Popcorn = nameof(Popcorn);
        public const string Beer = nameof(Beer);
        public const string Wine = nameof(Wine);
        public const string Coffee = nameof(Coffee);
    }

    /// <summary>The optional categories of the supplies shop.</summary>
    public static class ContentCategoryIds
    {
        public const string SpecialRequests = "special_requests";
        public const string Emergency = "emergency";
    }

    /// <summary>The ids of the skills that can be trained.</summary>
    public static class SkillNames
    {
        public const string Services = "services";
        public const string Language = "language";
        public const string Emergencies = "emergencies";
        public const string DenyPassenger = "deny_passenger_entry";
        public const string DutyFree = "duty_free";
    }
}
