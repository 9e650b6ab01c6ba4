namespace Tervani.Tester;

/// <summary>The slider that two panels offer for seeing the game as a weak machine shows it.</summary>
static class FrameRateSlider
{
    const int Lowest = 5;

    public static SliderField AddFrameRateSlider(this IElementFactory factory)
    {
        var slider = factory.AddSlider("Target Frame Rate", Lowest, World.UsualFrameRate, World.UsualFrameRate);
        slider.Changed += value =>
        {
            slider.SetWithoutNotice(World.Current.FrameRate = (int)value);
            Core.GetService<ITesterGUIService>()?.DisplayStatus($"Set target frame rate = {World.Current.FrameRate} ");
        };
        return slider;
    }
}
