#pragma once
#include <GLES3/gl3.h>

#include <string>
#include <utility>

// Shaders that were compiled and linked. Throws with the compiler's words when they can't be.
class Program {
public:
    // The defines ("TAPS 4\n") switch features at compile time: without a graphics card both sides of an `if` cost
    // time.
    Program(const std::string& vertex, const std::string& fragment, const std::string& defines = {});
    ~Program() { glDeleteProgram(_name); }
    Program(Program&& other) noexcept : _name(std::exchange(other._name, 0)) {}
    Program& operator=(Program&& other) noexcept {
        std::swap(_name, other._name);
        return *this;
    }

    void Use() const { glUseProgram(_name); }
    GLint Uniform(const char* name) const { return glGetUniformLocation(_name, name); }
    void BindBlock(const char* name, GLuint binding) const; // does nothing when the shaders don't use it

private:
    GLuint _name;
};
