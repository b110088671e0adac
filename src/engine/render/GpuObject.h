#pragma once

namespace engine {

enum class GpuKind { Texture, Buffer, VertexArray, Framebuffer, Renderbuffer, Program };

/// Owns one object of the drawing context. It is made when something is first drawn with it, so that everything can
/// be created without a context. When the context goes, the object goes with it and reads as absent.
class GpuObject {
public:
    explicit GpuObject(GpuKind kind) : kind(kind) {}
    GpuObject(GpuObject&& other) noexcept;
    GpuObject& operator=(GpuObject&& other) noexcept;
    ~GpuObject() { Reset(); }

    unsigned Id() const;  ///< 0 while absent
    explicit operator bool() const { return Id() != 0; }
    unsigned Make();  ///< a new one in place of the old
    void Reset();

private:
    friend class GraphicsDevice;
    static void ContextMade();
    static void ContextGone();

    GpuKind kind;
    unsigned id = 0;
    unsigned context = 0;
};

}  // namespace engine
