// Light that wanders over open water: long waves from the north-west, two of them against each other.
float swell(vec2 at, float time)
{
    float a = sin(at.x * .045 + at.y * .1 + time * .9), b = sin(at.x * .11 - at.y * .06 - time * .7);
    return a * b;
}
/// How much a colour belongs to the sea, by its blue.
float wetness(vec3 c) { return clamp((c.b - c.r * 1.6) * 5., 0., 1.); }
