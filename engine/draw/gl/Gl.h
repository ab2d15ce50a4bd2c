#pragma once

#include <initializer_list>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <utility>

#include <GLES3/gl3.h>

#include "engine/core/Math.h"

/// Holders of OpenGL's objects. They are made while a `Display` exists, and may outlive it.
namespace engine::gl {

/// Called by the display when its context has ended, and all OpenGL objects with it.
void ContextEnded();

/// The name of one object, which is deleted with it unless its context has ended before.
class Name {
public:
    using Delete = void (*)(GLsizei, const GLuint*);

    Name() = default;
    Name(GLuint id, Delete remove);
    Name(void (*generate)(GLsizei, GLuint*), Delete remove);
    Name(Name&& other) noexcept { *this = std::move(other); }
    Name& operator=(Name&& other) noexcept;
    ~Name();

    operator GLuint() const { return _id; }

private:
    GLuint _id = 0;
    Delete _delete = nullptr;
    int _context = 0;
};

class Program {
public:
    /// Compiles both shaders, with the version line, default precisions and `prelude` (defines, shared functions)
    /// before each. Throws with the compiler's message.
    Program(std::string_view vertex, std::string_view fragment, std::string_view prelude = "");

    void Use() const { glUseProgram(_name); }

    /// Sets a uniform of the program, which must be in use. `uniform` is a literal; one that the program doesn't have
    /// is ignored.
    void Set(std::string_view uniform, int value) const { glUniform1i(Find(uniform), value); }
    void Set(std::string_view uniform, float value) const { glUniform1f(Find(uniform), value); }
    void Set(std::string_view uniform, Vec2 value) const { glUniform2fv(Find(uniform), 1, &value.x); }
    void Set(std::string_view uniform, Vec3 value) const { glUniform3fv(Find(uniform), 1, &value.x); }
    void Set(std::string_view uniform, Vec4 value) const { glUniform4fv(Find(uniform), 1, &value.x); }
    void Set(std::string_view uniform, const Mat4& value) const {
        glUniformMatrix4fv(Find(uniform), 1, GL_FALSE, &value[0].x);
    }

private:
    GLint Find(std::string_view uniform) const;

    Name _name;
    mutable std::map<std::string_view, GLint> _uniforms;
};

class Buffer {
public:
    /// Indices belong to a vertex array: bind that before filling a `GL_ELEMENT_ARRAY_BUFFER`.
    explicit Buffer(GLenum target = GL_ARRAY_BUFFER) : _name(glGenBuffers, glDeleteBuffers), _target(target) {}

    void Bind() const { glBindBuffer(_target, _name); }

    /// Binds the buffer and replaces all it holds with the items of a vector, array or span.
    template <class Items>
    void Fill(const Items& items, GLenum usage = GL_STREAM_DRAW) {
        Bind();
        glBufferData(_target, std::span(items).size_bytes(), std::data(items), usage);
    }

private:
    Name _name;
    GLenum _target;
};

/// One input of a vertex shader. Bytes arrive as numbers from 0 to 1.
struct Attribute {
    int Count;
    size_t Offset;
    GLenum Type = GL_FLOAT;
};

enum class Per { Vertex, Instance };

class VertexArray {
public:
    VertexArray() : _name(glGenVertexArrays, glDeleteVertexArrays) {}

    void Bind() const { glBindVertexArray(_name); }

    /// Binds the array and feeds the shader's locations from `firstLocation` on with records of `stride` bytes.
    void Feed(const Buffer& buffer, size_t stride, std::initializer_list<Attribute> attributes, Per per = Per::Vertex,
              int firstLocation = 0);

private:
    Name _name;
};

/// A texture that is filtered linearly, also between its levels, and clamped at its edges.
class Texture {
public:
    Texture() = default;
    /// Makes a texture with undefined content, and leaves it bound to unit 0.
    explicit Texture(glm::ivec2 size, GLenum format = GL_RGBA8, int levels = 1);

    GLuint Id() const { return _name; }
    glm::ivec2 Size() const { return _size; }
    void Bind(int unit = 0) const;

    /// Binds the texture to unit 0 and replaces a part of it. `channels` is `GL_RGBA` or `GL_RED`, a byte each, rows
    /// without gaps.
    void Write(glm::ivec2 at, glm::ivec2 size, const void* bytes, GLenum channels = GL_RGBA, int level = 0);

private:
    Name _name;
    glm::ivec2 _size{0};
};

/// Something to draw into. One that is made without a layout is the display's picture, at the size of the screen.
class RenderTarget {
public:
    struct Layout {
        glm::ivec2 Size;
        GLenum Color = GL_RGBA8;  ///< or `GL_NONE`
        GLenum Depth = GL_NONE;
        /// Samples a pixel. With more than one, the target has no textures: `CopyTo` a target of the same size and
        /// format gives the picture.
        int Samples = 1;

        bool operator==(const Layout&) const = default;
    };

    RenderTarget() = default;
    /// Makes a target and leaves it bound. Throws if the device cannot draw into such a one.
    explicit RenderTarget(const Layout& layout);

    /// Makes the target anew, and returns true, unless it has this layout already.
    bool Ensure(const Layout& layout);

    glm::ivec2 Size() const;
    const Texture& ColorTexture() const { return _color; }
    const Texture& DepthTexture() const { return _depth; }

    /// Makes all that is drawn next go into this target, over its whole size.
    void Bind() const;
    /// Stretches this target's colours over all of `other`, and leaves that bound.
    void CopyTo(const RenderTarget& other) const;

private:
    void Attach(GLenum attachment, GLenum format, Texture& texture, Name& samples);

    Layout _layout;
    Name _name, _colorSamples, _depthSamples;
    Texture _color, _depth;
};

}  // namespace engine::gl
