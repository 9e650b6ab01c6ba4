/*
 * Picks the lamps whose light comes closest to the camera and hands them to shaders as arrays of
 * fixed length, in no order. Choose must run before Any or HandTo is used.
 */
using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>The few lamps that count for a picture.</summary>
sealed class NearestLamps
{
    readonly Vector4[] places = new Vector4[Lamp.MostAtOnce];
    readonly Vector3[] colors = new Vector3[Lamp.MostAtOnce];
    readonly float[] distances = new float[Lamp.MostAtOnce];

    public bool Any { get; private set; }

    public void Choose(Camera camera)
    {
        Any = false;
        // Black keeps an unused slot dark, though its old place remains.
        Array.Clear(colors);
        Array.Fill(distances, float.MaxValue);
        foreach (var lamp in World.Local<Stage>().Lamps)
        {
            // The slot to give up next. Empty ones hold the greatest float, so they fill first.
            var furthest = 0;
            for (var i = 1; i < distances.Length; i++)
                if (distances[i] > distances[furthest]) furthest = i;

            // Measured to the edge of the light: a lamp 5 metres off with range 3 counts as 2, and
            // beats one 4 off with range 1, which counts as 3.
            var distance = Vector3.Distance(lamp.Object.Position, camera.Object.Position) - lamp.Range;
            if (distance >= distances[furthest] || lamp.Intensity == 0 || !camera.Shows(lamp.Object)) continue;

            places[furthest] = new Vector4(lamp.Object.Position, 1 / lamp.Range);
            colors[furthest] = lamp.Color.ToLinear().AsVector3() * lamp.Intensity * 2;
            (distances[furthest], Any) = (distance, true);
        }
    }

    public void HandTo(ShaderProgram program)
    {
        program.Set("lampPlaces", places);
        program.Set("lampColors", colors);
    }
}
