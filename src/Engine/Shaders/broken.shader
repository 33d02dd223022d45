// Stands for every shader that is missing or has errors.
#pragma queue 4000
#pragma depth 0 8

vec4 pixel() { return vec4(1., 0., 1., 1.); }
