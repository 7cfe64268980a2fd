/*
 * Holds the shader texts for the world and puts them together on demand. Shapes are shaded in one
 * of several variants, soft patches and the sun's depth maps have programs of their own, and two
 * more lay the kept and the live picture on the screen. The texts are fragments joined in order,
 * so each constant and function has to come before its first use. Programs are made on the first
 * call, which needs an open context, and are kept from then on.
 */
#include "engine/render/ShapeShaders.h"

#include <optional>
#include <string>

namespace
{
std::string Constant(const std::string& name, float value)
{
    return "const float " + name + " = " + std::to_string(value) + ";\n";
}
// Joined into both the program that writes the kept picture and the one that reads it, so that
// darkening and undoing it use the same factor.
const std::string keptShare = Constant("keptShare", ShapeShaders::KeptShare);

// A point lies at core * (half size - r) + normal * r.
const std::string point = R"(
    layout(location = 0) in vec3 core;  layout(location = 1) in vec3 normal;
    layout(location = 2) in mat4 place; layout(location = 6) in vec4 size;
    layout(location = 7) in vec4 tint;  layout(location = 8) in vec4 takes; layout(location = 9) in vec4 taper;
    uniform mat4 view;
    vec3 Point(vec3 r)
    {
        vec3 at = core * max(size.xyz - r, 0.) + normal * r;
        if (taper.w < 2.)
            at.xz *= mix(vec2(1), taper.xy, clamp(at.y / size.y / 2. + 0.5, 0., 1.));
        return at;
    }
    vec3 Edge() { return max(min(vec3(size.w), size.xyz), 1e-4); }
)";

// The last vec4 has two uses: with w below 2, x and y scale the top of the shape; from 2 on, w is
// the pattern and rgb the second colour. A cone of radius 0.5 and height 1 that ends in a point
// narrows by 0.5 per unit, so n.y gains half the sideways length. The cross products turn normals
// correctly under uneven scale and need no inverse matrix. The foot is darkest at the ground and
// normal from floorDarkHeight upwards; takes.y at 1 switches this off.
const std::string corners = R"(
    uniform float ground;
    out vec4 facing; // and how light its foot is
    flat out vec4 colour, material, tone;
    void main()
    {
        vec3 r = Edge(), n = normalize(normal / r + 1e-6);
        if (taper.w < 2.)
            n.y += length(n.xz) * (1. - taper.x) * max(size.x, size.z) / size.y / 2.; // the sides of a cone look up
        vec3 x = place[0].xyz, y = place[1].xyz, z = place[2].xyz;
        facing.xyz = normalize(cross(y, z) * n.x + cross(z, x) * n.y + cross(x, y) * n.z); // right for what is squashed, too
        colour = tint;
        material = takes;
        tone = taper;
        vec4 world = place * vec4(Point(r), 1);
        facing.w = mix(1., mix(floorDark, 1., smoothstep(0., floorDarkHeight, world.y - ground)), takes.y);
        gl_Position = view * world;
    })";

// Each reading already compares depths and gives 0 for shade and 1 for sun, or something between.
// With three of the four lit the result is 0.75, which softens the border. The four offsets form a
// turned cross, and blur sets its size in map coordinates.
const std::string sunshine = R"(
    float Sunshine(sampler2DShadow map, vec3 at, float blur)
    {
    #ifdef LIGHT
        return texture(map, at);
    #else
        return (texture(map, at + vec3(-1, -0.4, 0) * blur) + texture(map, at + vec3(0.4, -1, 0) * blur) +
                texture(map, at + vec3(1, 0.4, 0) * blur) + texture(map, at + vec3(-0.4, 1, 0) * blur)) / 4.;
    #endif
    }
)";

// How much of its second tone a floor shows. 2: squares, 3: slabs, 4: boards, 5: stripes; less: none.
const std::string pattern = R"(
    float Pattern(float kind, vec2 at)
    {
        bool hasJoints = kind == 3. || kind == 4.;
        vec2 side = kind == 3. ? vec2(1.2, 0.8) : kind == 4. ? vec2(2.4, 0.4) : kind == 5. ? vec2(2, 1000) : vec2(1);
        at = (at + 240.) / side;
        at.x += hasJoints ? floor(at.y) / 2. : 0.;
        vec2 cell = floor(at), within = (at - cell) * side;
        float laid = min(within.x, within.y) < 0.05 ? 1. : 0.5 * fract(cell.x * 0.618 + cell.y * 0.377);
        return kind < 2. ? 0. : hasJoints ? laid : mod(cell.x + cell.y, 2.);
    }
)";

// Where a pixel lies in the world and on the sun's maps follows from its place and depth, since nothing is seen in perspective.
const std::string pixels = R"(
    in vec4 facing;
    flat in vec4 colour, material, tone;
    uniform sampler2DShadow shadows, movingShadows;
    uniform mat4 toShadows, toWorld; // from pixel and depth
    uniform vec3 toEye, toSun, toGloss;
    uniform vec3 movingScale, movingOffset; // from one map to the other
    uniform mat3 aside; // how far a shadow is read before the surface, so that nothing shades itself
    uniform float blur, movingBlur;
    out vec4 pixel;
    void main()
    {
        vec3 n = normalize(facing.xyz);
        vec4 here = vec4(gl_FragCoord.xyz, 1);
        vec3 inSun = (toShadows * here).xyz + aside * n;
        float s = Sunshine(shadows, inSun, blur);
    #ifdef TWO_SHADOWS
        s *= Sunshine(movingShadows, inSun * movingScale + movingOffset, movingBlur);
    #endif
        vec3 own = colour.rgb;
    #ifdef TILED
        own = mix(own, tone.rgb, Pattern(tone.w, (toWorld * here).xz));
    #endif
        float slant = 1. - clamp(dot(n, toEye), 0., 1.), rim = 1. - edge * material.z * slant * slant * slant;
        float shine = max(dot(n, toGloss), 0.);
        shine *= shine; shine *= shine; shine *= shine; shine *= shine; shine *= shine;
        vec3 sunny = (own * sun * (clamp((dot(n, toSun) + wrap) / (1. + wrap), 0., 1.) * rim) + gloss * material.w * shine) * s;
        vec3 c = own * mix(down, up, n.y / 2. + 0.5) * (facing.w * rim) + sunny;
        c = mix(c, own, material.x);
    #ifdef SUN_IN_ALPHA
        pixel = vec4(c * keptShare, sunny.g * (1. - material.x) / max(c.g, 0.001));
    #else
        pixel = vec4(c, colour.a);
    #endif
    })";

// Flat, full inside the footprint and gone at the end of its reach.
const std::string shadeCorners = R"(
    flat out vec4 colour; out float outside;
    void main()
    {
        vec3 r = Edge(), at = core * max(size.xyz - r, 0.) + normal * r;
        outside = length(normal.xz);
        colour = tint;
        gl_Position = view * place * vec4(at.x + normal.x * shadeReach, 0, at.z + normal.z * shadeReach, 1);
    })";
// Outside runs from 0 at the footprint to 1 at the end of the reach; halfway the patch has half
// its alpha. The share scales the colour alone.
const std::string shadePixels = R"(
    flat in vec4 colour; in float outside;
    uniform float share;
    out vec4 pixel;
    void main() { pixel = vec4(colour.rgb * share, colour.a * (1. - smoothstep(0., 1., outside))); })";

// Uses the same Point as the visible shapes, so tapered and rounded ones throw a shadow of their
// own outline.
const std::string sunCorners = "void main() { gl_Position = view * place * vec4(Point(Edge()), 1); }";
// Without any output only the depth is written, which is all that a shadow map needs.
const std::string nothing = "void main() {}";

// ---- Whole pictures laid on each other -------------------------------------------------------------------------------------

const std::string cellCorners = R"(
    layout(location = 0) in vec2 at; // pixels of the view
    uniform vec2 viewSize;
    void main() { gl_Position = vec4(at / viewSize * 2. - 1., 0, 1); })";

// The kept picture starts anywhere and goes on at its other end.
const std::string kept = R"(
    uniform ivec2 keptCorner, keptSize;
    ivec2 Kept(ivec2 at)
    {
        at += keptCorner;
        return at - keptSize * ivec2(greaterThanEqual(at, keptSize));
    }
)";

const std::string keptPixels = R"(
    uniform sampler2D keptColours, keptDepths;
    uniform sampler2DShadow movingShadows;
    uniform mat4 toMovingShadows;
    uniform float movingBlur;
    uniform int depthScale;
    out vec4 pixel;
    void main()
    {
        ivec2 here = ivec2(gl_FragCoord.xy), at = Kept(here);
        vec4 still = texelFetch(keptColours, at, 0);
        still.rgb /= keptShare;
    #ifdef SHADOWED
        const vec3 share = sun / (sun + up) / (sun.g / (sun.g + up.g)); // of the sun in red and blue, where that in green is known
        float depth = texelFetch(keptDepths, depthScale * at, 0).r;
        float s = Sunshine(movingShadows, (toMovingShadows * vec4(vec2(here) + 0.5, depth, 1)).xyz, movingBlur);
        still.rgb *= 1. - share * (still.a * (1. - s));
    #endif
        pixel = vec4(still.rgb, 1);
    })";

// Here toLive turns pixels into texture coordinates: at 1/200, the pixel centre 50.5 reads 0.2525.
// The live picture may thus differ in size from the target.
const std::string livePixels = R"(
    uniform sampler2D live;
    uniform vec2 toLive;
    out vec4 pixel;
    void main() { pixel = texture(live, gl_FragCoord.xy * toLive); })";

// The lowest bit belongs to the first name, so the names have to stand in the order of the bits.
// For the shapes, variant 5 defines TILED and TWO_SHADOWS.
std::string Defines(int variant, std::initializer_list<const char*> names)
{
    std::string text;
    for (const char* const name : names)
    {
        if (variant & 1)
            text += std::string("#define ") + name + "\n";
        variant >>= 1;
    }
    return text;
}
} // namespace

// The variant is an index and has to stay below Count. The defines come before the functions
// because LIGHT changes Sunshine itself, while the other three switch parts of the main text: the
// floor pattern, what goes into alpha, and the second shadow map.
const Shader& ShapeShaders::ForShapes(int variant)
{
    static std::optional<Shader> shaders[Count];
    if (!shaders[variant])
        shaders[variant].emplace("shapes", point + corners,
            Defines(variant, {"TILED", "SUN_IN_ALPHA", "TWO_SHADOWS", "LIGHT"}) + keptShare + sunshine + pattern + pixels);
    return *shaders[variant];
}

const Shader& ShapeShaders::ForShades()
{
    // The reach is written into the text as a constant, ahead of the corners that push the patch
    // outwards by it.
    static const Shader shader("shades", Constant("shadeReach", ShadeReach) + point + shadeCorners, shadePixels);
    return shader;
}

const Shader& ShapeShaders::ForSun()
{
    static const Shader shader("sun", point + sunCorners, nothing);
    return shader;
}

const Shader& ShapeShaders::ForKept(bool shadowed, bool light)
{
    static std::optional<Shader> shaders[4];
    // The bits follow the names given to Defines. Without SHADOWED nothing calls Sunshine, so
    // light then makes no visible difference.
    const int variant = shadowed + 2 * light;
    if (!shaders[variant])
        shaders[variant].emplace(
            "kept picture", cellCorners, Defines(variant, {"SHADOWED", "LIGHT"}) + keptShare + sunshine + kept + keptPixels);
    return *shaders[variant];
}

// Shares its corners with ForKept. They arrive in pixels of the view: in one 800 wide, 200 becomes
// 200 / 800 * 2 - 1 = -0.5.
const Shader& ShapeShaders::ForLive()
{
    static const Shader shader("live picture", cellCorners, livePixels);
    return shader;
}
