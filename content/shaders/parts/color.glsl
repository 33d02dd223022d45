// Small things about colours that several shaders share.
float light(vec3 c) { return dot(c, vec3(.299, .587, .114)); }
/// 0 is grey, 1 as it is.
vec3 saturate(vec3 c, float by) { return mix(vec3(light(c)), c, by); }
/// Lays a colour over another, as strongly as its alpha says.
vec3 lay(vec3 c, vec4 over) { return mix(c, over.rgb, over.a); }
vec3 sepia(vec3 c, float by) { return mix(c, light(c) * vec3(1.13, .98, .76), by); }
