namespace Engine.Figures;

/// <summary>The one skeleton of all people. Parents come first, and every left bone just before its twin.</summary>
public enum Bone
{
    Hips, Spine, Chest, Neck, Head,
    ShoulderL, ShoulderR, UpperArmL, UpperArmR, ForeArmL, ForeArmR, HandL, HandR,
    FingersL, FingersR, TipsL, TipsR, ThumbL, ThumbR,
    ThighL, ThighR, ShinL, ShinR, FootL, FootR,
    EyeL, EyeR, UpperLidL, UpperLidR, LowerLidL, LowerLidR, BrowL, BrowR,
    ElbowL, ElbowR, KneeL, KneeR,
    MouthSoft, MouthSmile, MouthOpen, MouthSad, MouthRound,
    Belt, BeltAnchor,
}
