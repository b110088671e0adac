/*
 * Draws solids along two roads. MergedSolids turns shapes that stand still into one list of
 * world-space vertices with separate indices for each pass; SolidRenderer draws the moving ones as
 * instances of shared meshes. Its Draw makes the GL objects on the first call, fits the light's
 * view to what can be seen, sorts and uploads the instances, then runs the shadow, surface and
 * outline passes, each with the moving shapes before the still ones. A pass relies on the depth
 * and GL state that earlier steps left, so their order matters.
 */
#include "engine/render/SolidRenderer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstddef>
#include <glm/gtc/matrix_transform.hpp>
#include <utility>

#include "engine/render/Gl.h"
#include "engine/render/SolidShaders.h"

namespace engine {
namespace {

constexpr int kShadowPixels = 2048;  // of the map's side

/// A shape as both roads draw it: turned and moved, with all scale in its size.
struct Placed {
    glm::mat3 turn;
    glm::vec3 middle;
    glm::vec3 half;
    float rounding;  ///< 0 for balls and cones, whose whole surface stretches

    // The columns of the place are the axes times their scale. Their lengths move into `half`, and
    // `turn` keeps the rotation: a size of 2 at scale 3 gives a half of 3.
    explicit Placed(const SolidShape& shape) : turn(shape.place), middle(shape.place[3])
    {
        glm::vec3 scale(glm::length(turn[0]), glm::length(turn[1]), glm::length(turn[2]));
        // The lower limits keep a scale or size of 0 from dividing by zero, here and where normals
        // are divided by `half`.
        scale = glm::max(scale, 1e-6f);
        for (int axis = 0; axis < 3; ++axis) turn[axis] /= scale[axis];
        half = glm::max(shape.size * scale * 0.5f, 1e-5f);
        const bool stretches = shape.solid == Solid::Ball || shape.solid == Solid::Cone;
        const float thinnest = std::min({half.x, half.y, half.z});
        // No more than the thinnest half, or `half - rounding` would turn negative: a rounding of
        // 0.3 on a box 0.2 thick becomes 0.1. No less than 1e-5 for solids that have one, as 0
        // marks a surface that stretches.
        rounding = stretches ? 0 : std::clamp(shape.rounding * std::min({scale.x, scale.y, scale.z}), 1e-5f, thinnest);
    }

    // Half the diagonal, so the sphere holds the shape however it is turned.
    float Radius() const { return glm::length(half); }

    /// How large it looks to the choice of its mesh.
    int Level(Solid solid, float pixelsPerUnit) const
    {
        // What is curved decides, and of a box that is just its edges. At 100 pixels per unit a
        // box with a rounding of 0.05 counts as 5 pixels and gets level 0, a ball with a half of 1
        // counts as 100 and gets level 3.
        const float radius = solid == Solid::Box    ? rounding
                             : solid == Solid::Ball ? std::max({half.x, half.y, half.z})
                                                    : std::max(half.x, half.z);
        return SolidMesh::LevelFor(radius * pixelsPerUnit);
    }
};

Color32 Tint(const SolidShape& shape)
{
    // The alpha byte carries the flag for two tones; the colour's own alpha is dropped.
    return {shape.color.r, shape.color.g, shape.color.b, shape.twoTones ? 255 : 0};
}

float PixelsPerUnit(const View& view, const glm::vec3& point)
{
    const glm::vec4 clip = view.ToClip() * glm::vec4(point, 1);
    // With projection[1][1] = 0.1, a height of 1000 pixels and w = 1, one unit takes 50 pixels.
    // The limit on w keeps points beside or behind the eye from a division by zero or a negative
    // result; they count as very near.
    return view.projection[1][1] * float(view.pixels.y) * 0.5f / std::max(clip.w, 1e-3f);
}

bool Sees(const glm::mat4& toClip, const glm::vec3& middle, float radius)
{
    const glm::vec4 clip = toClip * glm::vec4(middle, 1);
    for (int axis = 0; axis < 3; ++axis) {
        // A row of the matrix: how fast this clip coordinate changes along x, y and z. Its length
        // times the radius is the most by which it can change inside the sphere.
        const glm::vec3 slope(toClip[0][axis], toClip[1][axis], toClip[2][axis]);
        if (std::abs(clip[axis]) > std::abs(clip.w) + glm::length(slope) * radius) return false;
    }
    return true;
}

/// The light's view of all that can be seen between two heights, with room for what throws its shadow there.
glm::mat4 LightView(const View& view, const glm::vec3& toLight, float low, float high, int shadowPixels)
{
    // `toLight` may not be parallel to y, as the cross product would then have no length to
    // normalize.
    const glm::vec3 right = glm::normalize(glm::cross(toLight, {0, 1, 0}));
    // Transposing three axes that stand square to each other gives the way from the world to the
    // light. The set is left-handed and so mirrors the picture: faces that run counter-clockwise
    // from outside turn clockwise, as HideWhatLiesBehind expects.
    const glm::mat4 turned = glm::transpose(glm::mat4(glm::mat3(right, glm::cross(right, toLight), toLight)));
    const glm::mat4 fromClip = glm::inverse(view.ToClip());
    glm::vec3 least(1e9f), most(-1e9f);
    for (const glm::vec2 corner : {glm::vec2(-1, -1), {1, -1}, {1, 1}, {-1, 1}}) {
        glm::vec4 near = fromClip * glm::vec4(corner, -1, 1), far = fromClip * glm::vec4(corner, 1, 1);
        near /= near.w, far /= far.w;
        const float fall = far.y - near.y;
        for (const float height : {low, high}) {
            // Cuts the line behind this corner of the screen at the height: from near.y = 10 to
            // far.y = -10, height 0 is met at t = 0.5. A level line meets neither height, so both
            // its ends are taken.
            const float t = std::abs(fall) < 1e-3f ? float(height == high) : (height - near.y) / fall;
            const glm::vec3 point(turned * glm::mix(near, far, std::clamp(t, 0.0f, 1.0f)));
            least = glm::min(least, point);
            most = glm::max(most, point);
        }
    }
    // Whole steps keep the edges of shadows still while the camera slides.
    const glm::vec2 size = glm::ceil(glm::vec2(most - least) + 0.5f), pixel = size / float(shadowPixels);
    const glm::vec2 start = glm::floor(glm::vec2(least) / pixel) * pixel;
    // z grows towards the light, hence the signs: the near plane lies 20 units closer to the light
    // than the nearest point found, the far plane 5 units behind the farthest.
    return glm::ortho(start.x, start.x + size.x, start.y, start.y + size.y, -most.z - 20, -least.z + 5) * turned;
}

/// Between which the shapes lie, and what lies between the given ones.
std::pair<float, float> Heights(std::span<const SolidShape> shapes, float low, float high)
{
    for (const SolidShape& shape : shapes) {
        const float radius = glm::length(shape.size) * 0.5f;
        low = std::min(low, shape.place[3].y - radius);
        high = std::max(high, shape.place[3].y + radius);
    }
    return {low, high};
}

void HideWhatLiesBehind()
{
    glDisable(GL_BLEND);
    glEnable(GL_DEPTH_TEST);
    // glClear leaves the depth alone while its mask is off, so this has to come before
    // BeginShadows.
    glDepthMask(GL_TRUE);
    glDepthFunc(GL_LESS);
    glEnable(GL_CULL_FACE);
    glFrontFace(GL_CW);  // the world's z points away from the eye
    glCullFace(GL_BACK);
}

void BeginShadows(const GpuObject& frame, int pixels)
{
    glBindFramebuffer(GL_FRAMEBUFFER, frame.Id());
    glViewport(0, 0, pixels, pixels);
    glClear(GL_DEPTH_BUFFER_BIT);
    // Pushes depths a little away from the light, so that lit faces don't shadow themselves.
    glEnable(GL_POLYGON_OFFSET_FILL);
    glPolygonOffset(1.5f, 4);
}

/// Without pixels for them there are no shadows.
void SetLight(const ShaderProgram& program, const glm::mat4& toShadow, const glm::vec3& toLight, const glm::vec3& toEye,
              const glm::vec3& shade, int shadowPixels)
{
    program.Use();
    glUniform1f(program.PlaceOf("_ShadowPart"), float(shadowPixels) / kShadowPixels);
    glUniformMatrix4fv(program.PlaceOf("_ToShadow"), 1, GL_FALSE, &toShadow[0][0]);
    glUniform3fv(program.PlaceOf("_ToLight"), 1, &toLight[0]);
    glUniform3fv(program.PlaceOf("_ToEye"), 1, &toEye[0]);
    glUniform3fv(program.PlaceOf("_Shade"), 1, &shade[0]);
}

/// Outlines that fade do so over one pixel, half of it further out.
void SetOutline(const ShaderProgram& program, float width, bool fades, const View& view)
{
    const glm::vec3 toEye = -view.Direction();
    program.Use();
    // At 50 pixels per unit, half a pixel adds 0.01. Draw lets outlines fade just without
    // perspective, where a unit is equally large at every point, so the origin will do.
    glUniform1f(program.PlaceOf("_Outline"), fades ? width + 0.5f / PixelsPerUnit(view, {}) : width);
    glUniform1i(program.PlaceOf("_Fades"), fades);
    glUniform3fv(program.PlaceOf("_ToEye"), 1, &toEye[0]);
}

void UseProgram(const ShaderProgram& program, const glm::mat4& toClip)
{
    program.Use();
    glUniformMatrix4fv(program.PlaceOf("_ToClip"), 1, GL_FALSE, &toClip[0][0]);
}

void Point(GLuint place, GLint size, GLenum type, GLsizei stride, std::size_t offset, GLuint instances = 0)
{
    glEnableVertexAttribArray(place);
    // Takes the buffer that is bound to GL_ARRAY_BUFFER at this moment. Bytes are normalized, so
    // 255 arrives as 1.
    glVertexAttribPointer(place, size, type, type != GL_FLOAT, stride, reinterpret_cast<void*>(offset));
    glVertexAttribDivisor(place, instances);
}

}  // namespace

// --- what stands still -----------------------------------------------------------------------------------------

MergedSolids::MergedSolids(std::span<const SolidShape> shapes, const View& view, const SolidStyle& style)
    : direction(view.Direction()), perspective(view.Perspective())
{
    // The nearest first: what they hide costs no colours.
    std::vector<const SolidShape*> sorted;
    for (const SolidShape& shape : shapes) sorted.push_back(&shape);
    const auto distance = [&](const SolidShape* shape) { return glm::dot(glm::vec3(shape->place[3]), direction); };
    std::stable_sort(sorted.begin(), sorted.end(), [&](auto* a, auto* b) { return distance(a) < distance(b); });
    for (const SolidShape* shape : sorted) Add(*shape, view, glm::normalize(style.toLight));
}

bool MergedSolids::Fits(const View& view) const
{
    // Without perspective, Add leaves out triangles by the direction of the view, so another view
    // may differ by less than a degree: 0.9999 is the cosine of about 0.8°. With perspective it
    // keeps both sides.
    return perspective || (!view.Perspective() && glm::dot(direction, view.Direction()) > 0.9999f);
}

void MergedSolids::Add(const SolidShape& shape, const View& view, const glm::vec3& toLight)
{
    const Placed placed(shape);
    const SolidMesh& mesh = SolidMesh::Of(shape.solid, placed.Level(shape.solid, PixelsPerUnit(view, placed.middle)));
    const auto first = std::uint32_t(vertices.size());
    for (const SolidMesh::Vertex& vertex : mesh.vertices) {
        const glm::vec3 point = vertex.core * (placed.half - placed.rounding) + vertex.normal * placed.rounding;
        // Where there is a rounding, the size moves the cores and the normals hold. A stretched
        // surface needs its normals divided by the stretch: on a ball with a half of (2, 1, 1),
        // (0.71, 0.71, 0) becomes (0.45, 0.89, 0).
        const glm::vec3 normal = placed.rounding > 0 ? vertex.normal : glm::normalize(vertex.normal / placed.half);
        vertices.push_back({placed.middle + placed.turn * point, placed.turn * normal, Tint(shape)});
        low = std::min(low, vertices.back().position.y);
        high = std::max(high, vertices.back().position.y);
    }
    for (std::size_t i = 0; i < mesh.indices.size(); i += 3) {
        const std::uint32_t corners[] = {first + mesh.indices[i], first + mesh.indices[i + 1],
                                         first + mesh.indices[i + 2]};
        const glm::vec3& a = vertices[corners[0]].position;
        const glm::vec3 face = glm::cross(vertices[corners[1]].position - a, vertices[corners[2]].position - a);
        const auto add = [&](SolidPass pass) {
            auto& list = indices[std::size_t(pass)];
            list.insert(list.end(), std::begin(corners), std::end(corners));
        };
        // The view direction points away from the eye, so a face against it shows its front. With
        // perspective that depends on where the eye is, so both sides go in and culling chooses
        // between them when they are drawn.
        const bool towards = glm::dot(face, direction) < 0;
        if (perspective || towards) add(SolidPass::Surface);
        if (shape.outline && (perspective || !towards)) add(SolidPass::Outline);
        // Faces turned away from the light are left out, so the list holds just for the light it
        // was built with.
        if (shape.shadow && glm::dot(face, toLight) > 0) add(SolidPass::Shadow);
    }
}

void MergedSolids::Upload() const
{
    std::vector<std::uint32_t> all;
    for (const auto& list : indices) all.insert(all.end(), list.begin(), list.end());
    // Bound first, as the layout records the index buffer and the attributes set after it.
    glBindVertexArray(layout.Make());
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer.Make());
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(vertices.size() * sizeof(Vertex)), vertices.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer.Make());
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(all.size() * 4), all.data(), GL_STATIC_DRAW);
    Point(0, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, position));
    Point(1, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, normal));
    Point(2, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
}

int MergedSolids::Draw(SolidPass pass) const
{
    const auto& list = indices[std::size_t(pass)];
    if (list.empty()) return 0;
    if (!layout) Upload();
    glBindVertexArray(layout.Id());
    std::size_t start = 0;
    // Upload joined the lists in the order of the passes. With 300 and 150 indices before it, a
    // list starts at index 450, which is byte 1800.
    for (std::size_t before = 0; before < std::size_t(pass); ++before) start += indices[before].size();
    glDrawElements(GL_TRIANGLES, GLsizei(list.size()), GL_UNSIGNED_INT, reinterpret_cast<void*>(start * 4));
    return int(list.size() / 3);
}

// --- what moves ------------------------------------------------------------------------------------------------

/// All meshes in one pair of buffers.
class SolidRenderer::Meshes {
public:
    void Upload()
    {
        std::vector<SolidMesh::Vertex> allVertices;
        std::vector<std::uint16_t> allIndices;
        for (int solid = 0; solid < kSolids; ++solid) {
            for (int level = 0; level < SolidMesh::kLevels; ++level) {
                const SolidMesh& mesh = SolidMesh::Of(Solid(solid), level);
                // Places are in bytes. Indices stay relative to their own mesh, so 16 bits do for
                // all meshes together; DrawInstances moves the vertex pointers instead.
                places[solid][level] = {allVertices.size() * sizeof(SolidMesh::Vertex), allIndices.size() * 2,
                                        GLsizei(mesh.indices.size())};
                allVertices.insert(allVertices.end(), mesh.vertices.begin(), mesh.vertices.end());
                allIndices.insert(allIndices.end(), mesh.indices.begin(), mesh.indices.end());
            }
        }
        glBindBuffer(GL_ARRAY_BUFFER, vertices.Make());
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(allVertices.size() * sizeof(SolidMesh::Vertex)), allVertices.data(),
                     GL_STATIC_DRAW);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices.Make());
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(allIndices.size() * 2), allIndices.data(), GL_STATIC_DRAW);
    }

    MeshPlace places[kSolids][SolidMesh::kLevels];
    GpuObject vertices{GpuKind::Buffer}, indices{GpuKind::Buffer};
};

SolidRenderer::SolidRenderer() : meshes(std::make_unique<Meshes>()) {}
SolidRenderer::~SolidRenderer() = default;

/// Where there is no time for samples, a part of the map has to do.
int SolidRenderer::ShadowPixels(int samples) { return samples > 1 ? kShadowPixels : kShadowPixels / 2; }

void SolidRenderer::Draw(const View& view, std::span<const SolidShape> moving, const MergedSolids* still)
{
    drawCalls = triangles = 0;
    Prepare();
    const auto [low, high] = Heights(moving, still ? still->low : 1e9f, still ? still->high : -1e9f);
    // With neither moving nor still shapes the bounds are left the wrong way round.
    if (low > high) return;
    const glm::vec3 toLight = glm::normalize(style.toLight);
    // The caller's framebuffer, read before the shadow pass binds another. Its samples decide how
    // much of the shadow map is used and whether outlines fade.
    GLint target = 0, samples = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    glGetIntegerv(GL_SAMPLES, &samples);
    const int shadowPixels = ShadowPixels(samples);
    const glm::mat4 toShadow = LightView(view, toLight, low, high, shadowPixels);
    Sort(view, toShadow, moving);

    UploadInstances();

    HideWhatLiesBehind();
    if (view.shadows) {
        BeginShadows(shadowFrame, shadowPixels);
        DrawPass(SolidPass::Shadow, toShadow, still);
        // Left on, the offset would shift the surfaces too.
        glDisable(GL_POLYGON_OFFSET_FILL);
        glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
        glViewport(0, 0, view.pixels.x, view.pixels.y);
    }
    // Comes after the shadow pass, as the light's view isn't mirrored with the camera's.
    // HideWhatLiesBehind sets it back at the next Draw.
    if (view.mirrored) glFrontFace(GL_CCW);
    glBindTexture(GL_TEXTURE_2D, shadowMap.Id());
    for (const ShaderProgram& program : programs[std::size_t(SolidPass::Surface)])
        SetLight(program, toShadow, toLight, -view.Direction(), style.shade, view.shadows ? shadowPixels : 0);
    DrawPass(SolidPass::Surface, view.ToClip(), still);

    const bool fades = samples <= 1 && !view.Perspective();  // else their edges are smooth, or of no one width
    for (const ShaderProgram& program : programs[std::size_t(SolidPass::Outline)])
        SetOutline(program, style.outline, fades, view);
    if (fades) glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // From here on, faces turned away from the eye are drawn. The depth test drops them where
    // surfaces lie in front, so the surface pass has to come first.
    glCullFace(GL_FRONT);
    DrawPass(SolidPass::Outline, view.ToClip(), still);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glBindVertexArray(0);
}

void SolidRenderer::Prepare()
{
    // The layout stands for all the rest: once it is made, nothing below runs again.
    if (layout) return;
    layout.Make();
    meshes->Upload();
    instances.Make();
    for (int pass = 0; pass < kSolidPasses; ++pass) {
        for (const bool moving : {false, true}) {
            // The shader code goes through fmt, so braces of its own have to be doubled. Index 0
            // holds the program for still shapes and 1 the one for moving shapes, the order in
            // which DrawPass unpacks them.
            const std::string defines = fmt::format("#define PASS {}\n{}", pass, moving ? "#define MOVING" : "");
            programs[pass][moving].Build("Solid", fmt::format(kSolidVertexCode, defines),
                                         fmt::format(kSolidFragmentCode, defines, kShadowPixels));
        }
    }
    glBindTexture(GL_TEXTURE_2D, shadowMap.Make());
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_DEPTH_COMPONENT24, kShadowPixels, kShadowPixels);
    for (const GLenum direction : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, direction, GL_CLAMP_TO_EDGE);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
        glTexParameteri(GL_TEXTURE_2D, filter, GL_NEAREST);
    // Reading the map then gives the result of comparing a depth with it, not the depth itself.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    GLint target = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &target);
    glBindFramebuffer(GL_FRAMEBUFFER, shadowFrame.Make());
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, shadowMap.Id(), 0);
    // Draw asks for the bound framebuffer afterwards; without this step it would take the shadow
    // map for its target.
    glBindFramebuffer(GL_FRAMEBUFFER, GLuint(target));
}

void SolidRenderer::Sort(const View& view, const glm::mat4& toShadow, std::span<const SolidShape> shapes)
{
    for (auto& pass : buckets)
        for (auto& solid : pass)
            for (Bucket& bucket : solid) bucket.shapes.clear();
    const glm::mat4 toClip = view.ToClip();
    for (const SolidShape& shape : shapes) {
        const Placed placed(shape);
        const glm::mat3 rows = glm::transpose(placed.turn);
        // Each row of the rotation has one coordinate of the position at its end. The fourth row
        // of such a matrix is 0, 0, 0, 1 and isn't sent.
        const Instance instance{{{rows[0], placed.middle.x}, {rows[1], placed.middle.y}, {rows[2], placed.middle.z}},
                                {placed.half, placed.rounding},
                                Tint(shape)};
        const int level = placed.Level(shape.solid, PixelsPerUnit(view, placed.middle));
        const auto add = [&](SolidPass pass, int detail) {
            buckets[std::size_t(pass)][std::size_t(shape.solid)][std::size_t(detail)].shapes.push_back(instance);
        };
        // The outline reaches beyond the shape, so it adds to the radius. Shadows are tested
        // against the light's view on their own: a shape off the screen can still throw one into
        // it.
        if (Sees(toClip, placed.middle, placed.Radius() + style.outline)) {
            add(SolidPass::Surface, level);
            if (shape.outline) add(SolidPass::Outline, level);
        }
        // A soft edge hides corners, but no gap between a head and its hat, which the coarsest shapes would leave.
        if (view.shadows && shape.shadow && Sees(toShadow, placed.middle, placed.Radius()))
            add(SolidPass::Shadow, std::min(level, 1));
    }
}

/// All in one buffer: a new one for each call costs more than the call.
void SolidRenderer::UploadInstances()
{
    allInstances.clear();
    for (auto& pass : buckets)
        for (auto& solid : pass)
            for (Bucket& bucket : solid) {
                // In bytes, as DrawInstances adds the offsets of the attributes to it.
                bucket.place = allInstances.size() * sizeof(Instance);
                allInstances.insert(allInstances.end(), bucket.shapes.begin(), bucket.shapes.end());
            }
    glBindBuffer(GL_ARRAY_BUFFER, instances.Id());
    // Gives the buffer new storage, so the driver needn't wait for draws that still read the old
    // one.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(allInstances.size() * sizeof(Instance)), allInstances.data(),
                 GL_STREAM_DRAW);
}

/// Where the processor draws, its threads would wait for the end of the frame; here they are told to begin.
void SolidRenderer::DrawPass(SolidPass pass, const glm::mat4& toClip, const MergedSolids* still)
{
    const auto& [forStill, forMoving] = programs[std::size_t(pass)];
    UseProgram(forMoving, toClip);
    // The still shapes bind a layout of their own, so each pass has to bind this one again.
    glBindVertexArray(layout.Id());
    for (int solid = 0; solid < kSolids; ++solid)
        for (int level = 0; level < SolidMesh::kLevels; ++level)
            DrawInstances(buckets[std::size_t(pass)][std::size_t(solid)][std::size_t(level)],
                          meshes->places[solid][level]);
    glFlush();
    if (!still) return;
    UseProgram(forStill, toClip);
    const int drawn = still->Draw(pass);
    triangles += drawn;
    drawCalls += drawn > 0;
    glFlush();
}

void SolidRenderer::DrawInstances(const Bucket& bucket, const MeshPlace& mesh)
{
    if (bucket.shapes.empty()) return;
    glBindBuffer(GL_ARRAY_BUFFER, meshes->vertices.Id());
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, meshes->indices.Id());
    // Pointers that begin at this mesh let its indices count from 0.
    Point(0, 3, GL_FLOAT, sizeof(SolidMesh::Vertex), mesh.vertices);
    Point(1, 3, GL_FLOAT, sizeof(SolidMesh::Vertex), mesh.vertices + offsetof(SolidMesh::Vertex, normal));
    // An attribute keeps the buffer that was bound when it was set, so the switch stands between
    // those of the mesh and those that advance once per instance.
    glBindBuffer(GL_ARRAY_BUFFER, instances.Id());
    Point(2, 4, GL_UNSIGNED_BYTE, sizeof(Instance), bucket.place + offsetof(Instance, color), 1);
    Point(3, 4, GL_FLOAT, sizeof(Instance), bucket.place + offsetof(Instance, size), 1);
    const std::size_t rows = bucket.place + offsetof(Instance, rows);
    for (GLuint row = 0; row < 3; ++row)
        Point(4 + row, 4, GL_FLOAT, sizeof(Instance), rows + row * sizeof(glm::vec4), 1);
    glDrawElementsInstanced(GL_TRIANGLES, mesh.count, GL_UNSIGNED_SHORT, reinterpret_cast<void*>(mesh.indices),
                            GLsizei(bucket.shapes.size()));
    ++drawCalls;
    triangles += int(bucket.shapes.size()) * mesh.count / 3;
}

}  // namespace engine
