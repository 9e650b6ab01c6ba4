// Softens what lies far behind that on which the eye is focused. The first step (MEASURED) takes the scene down to the
// target's size and notes how soft each pixel is to be; the second blends it with others that are as soft, so that
// nothing sharp runs into its surroundings.
in vec2 uv;
out vec4 pixel;

uniform sampler2D picture;
uniform vec2 texel;

#ifdef MEASURED
uniform sampler2D sceneDepth;
uniform vec3 lens;              // nearest and furthest distance, and the focus
uniform float heldDepths;       // up to which depth lies what the player holds

const float SHARP = 1.25, SOFTENING = 0.7;
const float OUTSIDE = 20.0;     // metres from which on all is sharp again: the view from the windows stays crisp

void main()
{
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 4; i++) sum += textureLod(picture, uv + (vec2(i & 1, i >> 1) - 0.5) * texel, 0.0).rgb;
    float depth = textureLod(sceneDepth, uv, 0.0).r;
    float ahead = lens.x * lens.y / (lens.y - depth * (lens.y - lens.x));
    float softness = clamp(SOFTENING * (1.0 - SHARP * lens.z / ahead), 0.0, 1.0);
    pixel = vec4(sum / 4.0, softness * step(heldDepths, depth) * step(ahead, OUTSIDE));
}
#else
const float WIDEST = 7.0, GOLDEN_ANGLE = 2.39996;

void main()
{
    vec4 own = textureLod(picture, uv, 0.0);
    if (own.a == 0.0) discard;
    vec3 sum = own.rgb;
    float count = 1.0, away = 0.6;
    for (float angle = 0.0; away < WIDEST; angle += GOLDEN_ANGLE) {
        vec4 other = textureLod(picture, uv + vec2(cos(angle), sin(angle)) * texel * away, 0.0);
        // What is further behind spreads no more than this pixel does.
        float reach = min(other.a, own.a * 2.0) * WIDEST;
        sum += mix(sum / count, other.rgb, smoothstep(away - 0.5, away + 0.5, reach));
        count += 1.0;
        away += 0.8 / away;
    }
    // Colours are stored times their share: blended with the empty ones beside them, others would get a dark rim.
    pixel = vec4(sum / count, 1.0) * smoothstep(0.15, 0.8, own.a * WIDEST);
}
#endif
