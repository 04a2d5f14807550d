#pragma once
#include <GLES3/gl3.h>

#include <utility>

// An object of OpenGL, such as a texture, that is deleted with its owner.
template <void (*Make)(GLuint&), void (*Delete)(GLuint)>
class Handle {
public:
    Handle() { Make(_name); }
    ~Handle() {
        if (_name) Delete(_name);
    }
    Handle(Handle&& other) noexcept : _name(std::exchange(other._name, 0)) {}
    Handle& operator=(Handle&& other) noexcept {
        std::swap(_name, other._name);
        return *this;
    }
    operator GLuint() const { return _name; }

private:
    GLuint _name = 0;
};

namespace gl_detail {
inline void MakeBuffer(GLuint& name) { glGenBuffers(1, &name); }
inline void DeleteBuffer(GLuint name) { glDeleteBuffers(1, &name); }
inline void MakeVertexArray(GLuint& name) { glGenVertexArrays(1, &name); }
inline void DeleteVertexArray(GLuint name) { glDeleteVertexArrays(1, &name); }
inline void MakeTexture(GLuint& name) { glGenTextures(1, &name); }
inline void DeleteTexture(GLuint name) { glDeleteTextures(1, &name); }
inline void MakeFramebuffer(GLuint& name) { glGenFramebuffers(1, &name); }
inline void DeleteFramebuffer(GLuint name) { glDeleteFramebuffers(1, &name); }
inline void MakeRenderbuffer(GLuint& name) { glGenRenderbuffers(1, &name); }
inline void DeleteRenderbuffer(GLuint name) { glDeleteRenderbuffers(1, &name); }
} // namespace gl_detail

using Buffer = Handle<gl_detail::MakeBuffer, gl_detail::DeleteBuffer>;
using VertexArray = Handle<gl_detail::MakeVertexArray, gl_detail::DeleteVertexArray>;
using Texture = Handle<gl_detail::MakeTexture, gl_detail::DeleteTexture>;
using Framebuffer = Handle<gl_detail::MakeFramebuffer, gl_detail::DeleteFramebuffer>;
using Renderbuffer = Handle<gl_detail::MakeRenderbuffer, gl_detail::DeleteRenderbuffer>;
