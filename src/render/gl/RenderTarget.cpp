#include "render/gl/RenderTarget.h"

#include <stdexcept>

void Surface::Bind() const {
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

void Surface::CopyTo(const Surface& other) const {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, other.framebuffer);
    const bool fits = width == other.width && height == other.height;
    glBlitFramebuffer(0, 0, width, height, 0, 0, other.width, other.height, GL_COLOR_BUFFER_BIT,
                      fits ? GL_NEAREST : GL_LINEAR);
    other.Bind();
}

static void Check() {
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) != GL_FRAMEBUFFER_COMPLETE)
        throw std::runtime_error("this device can't draw into a picture of its own");
}

RenderTarget::RenderTarget(int width, int height) : _width(width), _height(height) {
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, _pixels);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, width, height);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    glBindFramebuffer(GL_FRAMEBUFFER, _drawn);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _pixels, 0);
    Check();
}

RenderTarget::RenderTarget(int width, int height, int samples) : RenderTarget(width, height) {
    _samples = samples;
    glBindRenderbuffer(GL_RENDERBUFFER, _depth);
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_DEPTH_COMPONENT24, width, height);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depth);
    if (samples) {
        glBindRenderbuffer(GL_RENDERBUFFER, _sampled);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, GL_RGBA8, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, _sampled);
        glBindFramebuffer(GL_FRAMEBUFFER, _resolved);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _pixels, 0);
        glBindFramebuffer(GL_FRAMEBUFFER, _drawn);
    }
    Check();
}

Surface RenderTarget::Resolved() const {
    if (!_samples) return Drawing();
    const Surface resolved{_resolved, _width, _height};
    Drawing().CopyTo(resolved);
    return resolved;
}
