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

/// For the display: the objects of the context that ends have gone with it.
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
    /// The version line, default precisions and `prelude` (defines, shared functions) are put before both sources.
    /// Throws with the compiler's message.
    Program(std::string_view vertex, std::string_view fragment, std::string_view prelude = "");

    void Use() const { glUseProgram(_name); }

    /// For the program in use. `uniform` is a literal; one that the program doesn't have is ignored.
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

    /// Binds it and replaces all it holds with the items of a vector, array or span.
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

    /// Binds it and feeds the shader's locations from `firstLocation` on with records of `stride` bytes.
    void Feed(const Buffer& buffer, size_t stride, std::initializer_list<Attribute> attributes, Per per = Per::Vertex,
              int firstLocation = 0);

private:
    Name _name;
};

/// Filtered linearly, also between its levels, and clamped at its edges.
class Texture {
public:
    Texture() = default;
    /// What it holds at first is undefined. It is left bound to unit 0.
    explicit Texture(glm::ivec2 size, GLenum format = GL_RGBA8, int levels = 1);

    GLuint Id() const { return _name; }
    glm::ivec2 Size() const { return _size; }
    void Bind(int unit = 0) const;

    /// Binds it to unit 0 and replaces a part. `channels` is `GL_RGBA` or `GL_RED`, a byte each, rows without gaps.
    void Write(glm::ivec2 at, glm::ivec2 size, const void* bytes, GLenum channels = GL_RGBA, int level = 0);

private:
    Name _name;
    glm::ivec2 _size{0};
};

/// Something to draw into. The default one is the display's picture, at the size of the screen.
class RenderTarget {
public:
    struct Layout {
        glm::ivec2 Size;
        GLenum Color = GL_RGBA8;  ///< or `GL_NONE`
        GLenum Depth = GL_NONE;
        /// With more than one, it has no textures: `CopyTo` a target of the same size and format gives the picture.
        int Samples = 1;

        bool operator==(const Layout&) const = default;
    };

    RenderTarget() = default;
    /// Throws if the device cannot draw into such a target. It is left bound.
    explicit RenderTarget(const Layout& layout);

    /// Makes it anew, and says so, unless it has this layout already.
    bool Ensure(const Layout& layout);

    glm::ivec2 Size() const;
    const Texture& ColorTexture() const { return _color; }
    const Texture& DepthTexture() const { return _depth; }

    /// What is drawn next goes here, over the whole size.
    void Bind() const;
    /// Stretches the colours over all of `other`, and leaves that bound.
    void CopyTo(const RenderTarget& other) const;

private:
    void Attach(GLenum attachment, GLenum format, Texture& texture, Name& samples);

    Layout _layout;
    Name _name, _colorSamples, _depthSamples;
    Texture _color, _depth;
};

}  // namespace engine::gl
