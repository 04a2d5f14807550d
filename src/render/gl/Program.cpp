#include "render/gl/Program.h"

#include <sstream>
#include <stdexcept>

static GLuint Compile(GLenum kind, const std::string& text) {
    const GLuint shader = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (compiled) return shader;
    std::string log(4096, '\0');
    GLsizei length = 0;
    glGetShaderInfoLog(shader, static_cast<GLsizei>(log.size()), &length, log.data());
    log.resize(static_cast<std::size_t>(length));
    glDeleteShader(shader);
    throw std::runtime_error("a shader does not compile: " + log + "\n" + text);
}

Program::Program(const std::string& vertex, const std::string& fragment, const std::string& defines)
    : _name(glCreateProgram()) {
    std::string head = "#version 300 es\nprecision highp float;\nprecision highp sampler2DShadow;\n";
    std::istringstream lines(defines);
    for (std::string line; std::getline(lines, line);) head += "#define " + line + "\n";
    for (const auto& [kind, text] : {std::pair{GL_VERTEX_SHADER, &vertex}, {GL_FRAGMENT_SHADER, &fragment}}) {
        const GLuint shader = Compile(static_cast<GLenum>(kind), head + *text);
        glAttachShader(_name, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(_name);
    GLint linked = 0;
    glGetProgramiv(_name, GL_LINK_STATUS, &linked);
    if (linked) return;
    char log[1024] = "";
    glGetProgramInfoLog(_name, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("shaders do not link: ") + log);
}

void Program::BindBlock(const char* name, GLuint binding) const {
    const GLuint block = glGetUniformBlockIndex(_name, name);
    if (block != GL_INVALID_INDEX) glUniformBlockBinding(_name, block, binding);
}
