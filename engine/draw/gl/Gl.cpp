/*
 * Wraps OpenGL objects in holders that delete them, and builds programs, vertex arrays, textures
 * and targets on these. Each `Name` remembers the context it was made in, so one that outlives the
 * display skips its deletion. Much here works on what is bound: a texture binds itself before it
 * gets storage, and a target before it gets its attachments.
 */
#include "engine/draw/gl/Gl.h"

#include <stdexcept>

#include <fmt/format.h>

#include "engine/draw/Screen.h"

namespace engine::gl {
namespace {

int currentContext = 0;

constexpr std::string_view ShaderHead = R"(#version 300 es
precision highp float;
precision highp int;
precision highp sampler2DShadow;
)";

void RequireSuccess(GLuint id, GLenum step, decltype(&glGetShaderiv) ask, decltype(&glGetShaderInfoLog) readLog) {
    GLint succeeded = GL_FALSE;
    ask(id, step, &succeeded);
    if (succeeded)
        return;
    char log[2048] = "";
    readLog(id, sizeof log, nullptr, log);
    throw std::runtime_error(fmt::format("The graphics driver refuses a shader: {}", log));
}

Name Compile(GLenum stage, std::string_view prelude, std::string_view source) {
    Name shader(glCreateShader(stage), [](GLsizei, const GLuint* id) { glDeleteShader(*id); });
    const std::string text = fmt::format("{}{}\n#line 1\n{}", ShaderHead, prelude, source);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    RequireSuccess(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
    return shader;
}

}  // namespace

void ContextEnded() {
    // From here on no older `Name` matches, so their destructors leave OpenGL alone.
    ++currentContext;
}

Name::Name(GLuint id, Delete remove) : _id(id), _delete(remove), _context(currentContext) {}

// `GLuint{0}` picks the other constructor, where a plain 0 could also mean a null function.
Name::Name(void (*generate)(GLsizei, GLuint*), Delete remove) : Name(GLuint{0}, remove) {
    generate(1, &_id);
}

// Swapping hands the old name to `other`, which deletes it when it ends.
Name& Name::operator=(Name&& other) noexcept {
    std::swap(_id, other._id);
    std::swap(_delete, other._delete);
    std::swap(_context, other._context);
    return *this;
}

Name::~Name() {
    // Once the context has ended, the same number may belong to an object of the next one.
    if (_id && _context == currentContext)
        _delete(1, &_id);
}

Program::Program(std::string_view vertex, std::string_view fragment, std::string_view prelude)
    : _name(glCreateProgram(), [](GLsizei, const GLuint* id) { glDeleteProgram(*id); }) {
    // The shader's name is deleted at the end of this line, but OpenGL keeps the shader while it
    // is attached.
    glAttachShader(_name, Compile(GL_VERTEX_SHADER, prelude, vertex));
    glAttachShader(_name, Compile(GL_FRAGMENT_SHADER, prelude, fragment));
    glLinkProgram(_name);
    RequireSuccess(_name, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);
}

GLint Program::Find(std::string_view uniform) const {
    // The map keeps views, so the text of a name must outlive the program. A missing uniform is
    // kept as -1, which OpenGL ignores when it is set.
    const auto [entry, isNew] = _uniforms.try_emplace(uniform);
    if (isNew)
        entry->second = glGetUniformLocation(_name, std::string(uniform).c_str());
    return entry->second;
}

void VertexArray::Feed(const Buffer& buffer, size_t stride, std::initializer_list<Attribute> attributes, Per per,
                       int firstLocation) {
    Bind();
    buffer.Bind();
    GLuint location = firstLocation;
    for (const Attribute& attribute : attributes) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location, attribute.Count, attribute.Type, attribute.Type != GL_FLOAT,
                              static_cast<GLsizei>(stride), reinterpret_cast<const void*>(attribute.Offset));
        // A divisor of 1 moves on once an instance, and 0 once a vertex.
        glVertexAttribDivisor(location++, per == Per::Instance);
    }
}

Texture::Texture(glm::ivec2 size, GLenum format, int levels) : _name(glGenTextures, glDeleteTextures), _size(size) {
    Bind();
    // This storage can't change its size, so a larger texture has to be a new one.
    glTexStorage2D(GL_TEXTURE_2D, levels, format, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _name);
}

void Texture::Write(glm::ivec2 at, glm::ivec2 size, const void* bytes, GLenum channels, int level) {
    Bind();
    // The default of 4 expects padded rows: 5 bytes of `GL_RED` would be read as 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glTexSubImage2D(GL_TEXTURE_2D, level, at.x, at.y, size.x, size.y, channels, GL_UNSIGNED_BYTE, bytes);
}

RenderTarget::RenderTarget(const Layout& layout) : _layout(layout), _name(glGenFramebuffers, glDeleteFramebuffers) {
    Bind();
    Attach(GL_COLOR_ATTACHMENT0, layout.Color, _color, _colorSamples);
    Attach(GL_DEPTH_ATTACHMENT, layout.Depth, _depth, _depthSamples);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE) {
        throw std::runtime_error(fmt::format("The graphics device cannot draw a picture of {} by {} with {} samples",
                                             layout.Size.x, layout.Size.y, layout.Samples));
    }
}

void RenderTarget::Attach(GLenum attachment, GLenum format, Texture& texture, Name& samples) {
    if (format == GL_NONE)
        return;
    // OpenGL ES 3.0 has no multisampled textures, so more samples need a renderbuffer.
    if (_layout.Samples <= 1) {
        texture = Texture(_layout.Size, format);
        return glFramebufferTexture2D(GL_FRAMEBUFFER, attachment, GL_TEXTURE_2D, texture.Id(), 0);
    }
    samples = Name(glGenRenderbuffers, glDeleteRenderbuffers);
    glBindRenderbuffer(GL_RENDERBUFFER, samples);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, _layout.Samples, format, _layout.Size.x, _layout.Size.y);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, samples);
}

bool RenderTarget::Ensure(const Layout& layout) {
    // The old target is replaced only once the new one is complete, so it survives a throw. The
    // new one is left bound, but if the layout is the same, the binding doesn't change.
    if (layout == _layout)
        return false;
    *this = RenderTarget(layout);
    return true;
}

glm::ivec2 RenderTarget::Size() const {
    // Name 0 is the display's own framebuffer, whose size follows the screen.
    return _name ? _layout.Size : glm::ivec2(Screen::Size());
}

void RenderTarget::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, _name);
    glViewport(0, 0, Size().x, Size().y);
}

void RenderTarget::CopyTo(const RenderTarget& other) const {
    other.Bind();
    // `Bind` sets both the drawing and the reading side, so the reading side is turned to this
    // target after it, and turned back at the end.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _name);
    glBlitFramebuffer(0, 0, Size().x, Size().y, 0, 0, other.Size().x, other.Size().y, GL_COLOR_BUFFER_BIT,
                      Size() == other.Size() ? GL_NEAREST : GL_LINEAR);
    other.Bind();
}

}  // namespace engine::gl
