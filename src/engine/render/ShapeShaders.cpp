#include "engine/render/ShapeShaders.h"

const char* const ShapeShaders::corners = R"(
    layout(location = 0) in vec3 core;  layout(location = 1) in vec3 normal;
    layout(location = 2) in mat4 place; layout(location = 6) in vec4 size;
    layout(location = 7) in vec4 tint;  layout(location = 8) in vec4 takes; layout(location = 9) in vec4 taper;
    uniform mat4 view, sunView;
    uniform float ground;
    out vec3 facing, inSun; out vec4 colour, material; out vec4 tone; out vec2 onFloor;
    void main()
    {
        vec3 r = max(min(vec3(size.w), size.xyz), 1e-4), n = normalize(normal / r + 1e-6);
        vec3 at = core * max(size.xyz - r, 0.) + normal * r;
        if (taper.w < 2.)
        {
            n.y += length(n.xz) * (1. - taper.x) * max(size.x, size.z) / size.y / 2.; // the sides of a cone look up
            at.xz *= mix(vec2(1), taper.xy, clamp(at.y / size.y / 2. + 0.5, 0., 1.));
        }
        vec4 world = place * vec4(at, 1);
        vec3 x = place[0].xyz, y = place[1].xyz, z = place[2].xyz;
        facing = normalize(cross(y, z) * n.x + cross(z, x) * n.y + cross(x, y) * n.z); // right for what is squashed, too
        inSun = (sunView * (world + vec4(facing * 0.05, 0))).xyz / 2. + 0.5;
        colour = tint;
        tone = taper;
        onFloor = world.xz;
        float foot = mix(floorDark, 1., smoothstep(0., floorDarkHeight, world.y - ground));
        material = vec4(takes.x, mix(1., foot, takes.y), takes.zw);
        gl_Position = view * world;
    })";

const char* const ShapeShaders::pixels = R"(
    in vec3 facing, inSun; in vec4 colour, material; in vec4 tone; in vec2 onFloor;
    uniform sampler2DShadow shadows;
    uniform vec3 toEye, toSun;
    uniform float blur;
    out vec4 pixel;
    void main()
    {
        const vec2 around[4] = vec2[](vec2(-1, -0.4), vec2(0.4, -1), vec2(1, 0.4), vec2(-0.4, 1));
        vec3 n = normalize(facing);
        float s = 0.;
        for (int i = 0; i < 4; ++i)
            s += texture(shadows, vec3(inSun.xy + around[i] * blur, inSun.z)) / 4.;
        vec3 lit = mix(down, up, n.y / 2. + 0.5) * material.y + sun * clamp((dot(n, toSun) + wrap) / (1. + wrap), 0., 1.) * s;
        vec3 own = tone.w == 2. && mod(floor(onFloor.x) + floor(onFloor.y), 2.) > 0.5 ? tone.rgb : colour.rgb;
        vec3 c = own * lit * (1. - edge * material.z * pow(1. - clamp(dot(n, toEye), 0., 1.), 3.));
        c += gloss * material.w * pow(max(dot(n, normalize(toSun + toEye)), 0.), 32.) * s;
        pixel = vec4(mix(c, own, material.x), colour.a);
    })";

// A flat thing, full inside the footprint and gone 0.28 outside.
const char* const ShapeShaders::shadeCorners = R"(
    layout(location = 0) in vec3 core;  layout(location = 1) in vec3 normal;
    layout(location = 2) in mat4 place; layout(location = 6) in vec4 size; layout(location = 7) in vec4 tint;
    uniform mat4 view;
    out vec4 colour; out float outside;
    void main()
    {
        vec3 r = max(min(vec3(size.w), size.xyz), 1e-4);
        vec3 at = core * max(size.xyz - r, 0.) + normal * r;
        outside = length(normal.xz);
        colour = tint;
        gl_Position = view * place * vec4(at.x + normal.x * 0.28, 0, at.z + normal.z * 0.28, 1);
    })";

const char* const ShapeShaders::shadePixels = R"(
    in vec4 colour; in float outside;
    out vec4 pixel;
    void main() { pixel = vec4(colour.rgb, colour.a * (1. - smoothstep(0., 1., outside))); })";

const char* const ShapeShaders::sunCorners = R"(
    layout(location = 0) in vec3 core;  layout(location = 1) in vec3 normal;
    layout(location = 2) in mat4 place; layout(location = 6) in vec4 size; layout(location = 9) in vec4 taper;
    uniform mat4 view;
    void main()
    {
        vec3 r = max(min(vec3(size.w), size.xyz), 1e-4);
        vec3 at = core * max(size.xyz - r, 0.) + normal * r;
        at.xz *= mix(vec2(1), taper.xy, clamp(at.y / size.y / 2. + 0.5, 0., 1.));
        gl_Position = view * place * vec4(at, 1);
    })";

const char* const ShapeShaders::sunPixels = "void main() {}";
