#include "canvas/gl_painter.h"
#include "canvas/files.h"
#include "canvas/log.h"
#include "canvas/textures.h"
#include <GLES2/gl2.h>

namespace canvas {
namespace {

struct ShadeFile {
    std::string file, source;
    std::map<std::string, float, std::less<>> uniforms;
};
std::vector<ShadeFile>& shades() {
    static std::vector<ShadeFile> all(1); // the first is Shade::None
    return all;
}

// Every fragment program gets these from here; pictures come with premultiplied colours.
constexpr char vertexText[] = R"(
attribute vec4 corner;
attribute vec4 tint;
uniform vec2 window;
varying vec2 place;
varying vec4 color;
void main() {
    place = corner.zw;
    color = tint;
    gl_Position = vec4(corner.xy * 2.0 / window - 1.0, 0.0, 1.0);
}
)";
constexpr char fragmentHead[] = R"(precision mediump float;
varying highp vec2 place;
varying vec4 color;
uniform sampler2D picture;
)";
constexpr char fragmentText[] = "void main() { gl_FragColor = texture2D(picture, place) * color; }";

unsigned compile(GLenum kind, const std::string& text, std::string& reason) {
    const unsigned id = glCreateShader(kind);
    const char* source = text.c_str();
    glShaderSource(id, 1, &source, nullptr);
    glCompileShader(id);
    GLint sound = 0;
    glGetShaderiv(id, GL_COMPILE_STATUS, &sound);
    if (!sound) {
        char log[400] = "";
        glGetShaderInfoLog(id, sizeof log, nullptr, log);
        reason = log;
    }
    return id;
}

unsigned link(const std::string& fragment, std::string& reason) {
    const unsigned id = glCreateProgram(), vertex = compile(GL_VERTEX_SHADER, vertexText, reason),
                   pixel = compile(GL_FRAGMENT_SHADER, fragmentHead + fragment, reason);
    glAttachShader(id, vertex);
    glAttachShader(id, pixel);
    glBindAttribLocation(id, 0, "corner");
    glBindAttribLocation(id, 1, "tint");
    glLinkProgram(id);
    glDeleteShader(vertex);
    glDeleteShader(pixel);
    GLint sound = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &sound);
    if (sound)
        return id;
    glDeleteProgram(id);
    return 0;
}

// The size of the first quad on the screen, as a share of what it covers of the texture.
float shrink(const Affine& place, const Texture& texture, std::span<const Vertex> corners) {
    if (corners.size() < 3)
        return 1;
    const auto area = [](Vec2 a, Vec2 b) { return std::abs(a.x * b.y - a.y * b.x); };
    const float on = area(corners[1].at - corners[0].at, corners[2].at - corners[0].at) *
                     area({place.a, place.b}, {place.c, place.d});
    const float of = area((corners[1].texture - corners[0].texture) * texture.size(),
                          (corners[2].texture - corners[0].texture) * texture.size());
    return of > 0 ? std::sqrt(on / of) : 1;
}

uint32_t packed(Rgba c) {
    const auto part = [&](uint32_t v, int shift) { return (v * c.a + 127) / 255 << shift; };
    return uint32_t(c.a) << 24 | part(c.b, 16) | part(c.g, 8) | part(c.r, 0);
}
}

Shade shadeFromText(Name name, std::string fragment) {
    auto& all = shades();
    for (size_t i = 1; i < all.size(); ++i)
        if (all[i].file == name)
            return all[i].source.empty() ? Shade::None : Shade(i);
    all.push_back({std::string(name), std::move(fragment), {}});
    return all.back().source.empty() ? Shade::None : Shade(all.size() - 1);
}

Shade shade(Name fragmentFile) {
    for (size_t i = 1; i < shades().size(); ++i)
        if (shades()[i].file == fragmentFile)
            return shades()[i].source.empty() ? Shade::None : Shade(i);
    const auto source = files::read(fragmentFile);
    if (!source)
        reportError("shader " + std::string(fragmentFile) + " is missing");
    return shadeFromText(fragmentFile, source.value_or(""));
}

void setUniform(Shade shade, Name uniform, float value) {
    if (shade != Shade::None && size_t(shade) < shades().size())
        shades()[size_t(shade)].uniforms.insert_or_assign(std::string(uniform), value);
}

GlPainter::GlPainter() {
    std::vector<uint16_t> indices;
    for (size_t quad = 0; quad < mostQuads; ++quad)
        for (int corner : {0, 1, 2, 2, 1, 3})
            indices.push_back(uint16_t(quad * 4 + size_t(corner)));
    glGenBuffers(1, &m_indices);
    glGenBuffers(1, &m_buffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * 2), indices.data(), GL_STATIC_DRAW);
}

GlPainter::~GlPainter() {
    glDeleteBuffers(1, &m_indices);
    glDeleteBuffers(1, &m_buffer);
    for (const Program& program : m_programs)
        glDeleteProgram(program.id);
}

void GlPainter::begin(Vec2 window) {
    m_window = window;
    m_view = {0, 0, window.x, window.y};
    m_clips.clear();
    m_warps.clear();
    m_drawCalls = 0;
    m_page = -1;
    glViewport(0, 0, int(window.x), int(window.y));
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, m_indices);
    glBindBuffer(GL_ARRAY_BUFFER, m_buffer);
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
}

void GlPainter::finish() { flush(); }

void GlPainter::quads(const Texture& texture, std::span<const Vertex> corners, Shade shade) {
    TextureStore& store = TextureStore::the();
    if (&texture == &store.white() && m_page >= 0 && store.pageAt(m_page).shared) {
        const Page& page = store.pageAt(m_page);
        return take(m_page, shade, corners, TextureStore::whiteCorner / float(page.w), {});
    }
    const auto& [index, on] = store.place(texture, shrink(m_place, texture, corners));
    const Page& page = store.pageAt(index);
    const float w = float(page.w), h = float(page.h);
    take(index, shade, corners, {on.x / w, on.y / h}, {on.w / w, on.h / h});
}

void GlPainter::take(int page, Shade shade, std::span<const Vertex> corners, Vec2 from, Vec2 stretch) {
    if (page != m_page || shade != m_shade || m_vertices.size() + corners.size() > mostQuads * 4) {
        flush();
        m_page = page;
        m_shade = shade;
    }
    const size_t start = m_vertices.size();
    m_vertices.resize(start + corners.size());
    GlVertex* to = m_vertices.data() + start;
    Rgba color = corners.empty() ? Rgba{} : corners[0].color;
    uint32_t pack = packed(color);
    m_tinted |= color != Rgba{};
    for (const Vertex& corner : corners) {
        Vec2 at = m_place(corner.at);
        if (!m_warps.empty() && m_warps.back())
            at = m_warps.back()(at);
        if (corner.color != color) {
            pack = packed(color = corner.color);
            m_tinted = true;
        }
        *to++ = {at.x, at.y, from.x + corner.texture.x * stretch.x, from.y + corner.texture.y * stretch.y, pack};
    }
}

const GlPainter::Program& GlPainter::program(Shade shade) {
    if (size_t(shade) >= m_programs.size())
        m_programs.resize(size_t(shade) + 1);
    Program& program = m_programs[size_t(shade)];
    if (program.id)
        return program;
    ShadeFile& file = shades()[size_t(shade)];
    std::string reason;
    program.id = link(shade == Shade::None ? fragmentText : file.source, reason);
    if (!program.id) {
        reportError("shader " + file.file + ": " + reason);
        program.id = link(fragmentText, reason);
    }
    program.window = glGetUniformLocation(program.id, "window");
    return program;
}

void GlPainter::flush() {
    if (m_vertices.empty())
        return;
    static const Shade untinted =
        shadeFromText("untinted", "void main() { gl_FragColor = texture2D(picture, place); }");
    const Program& use =
        program(m_shade == Shade::None && !m_tinted ? untinted : m_shade); // most are so, and it is cheaper
    glUseProgram(use.id);
    glUniform2f(use.window, m_window.x, m_window.y);
    if (m_shade != Shade::None)
        for (auto& [name, value] : shades()[size_t(m_shade)].uniforms)
            glUniform1f(glGetUniformLocation(use.id, name.c_str()), value);
    glBindTexture(GL_TEXTURE_2D, TextureStore::the().pageAt(m_page).texture);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(m_vertices.size() * sizeof(GlVertex)), m_vertices.data(), GL_STREAM_DRAW);
    glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(GlVertex), nullptr);
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(GlVertex),
                          reinterpret_cast<void*>(offsetof(GlVertex, color)));
    glDrawElements(GL_TRIANGLES, GLsizei(m_vertices.size() / 4 * 6), GL_UNSIGNED_SHORT, nullptr);
    m_vertices.clear();
    m_tinted = false;
    ++m_drawCalls;
}

void GlPainter::pushClip(const Rect& world) {
    flush();
    m_clips.push_back(m_view);
    m_view = m_view.common(world);
    const int x = int(std::lround(m_view.x)), y = int(std::lround(m_view.y));
    glEnable(GL_SCISSOR_TEST);
    glScissor(x, y, int(std::lround(m_view.right())) - x, int(std::lround(m_view.top())) - y);
}

void GlPainter::popClip() {
    flush();
    m_view = m_clips.back();
    m_clips.pop_back();
    if (m_clips.empty())
        return glDisable(GL_SCISSOR_TEST);
    const int x = int(std::lround(m_view.x)), y = int(std::lround(m_view.y));
    glScissor(x, y, int(std::lround(m_view.right())) - x, int(std::lround(m_view.top())) - y);
}

void GlPainter::pushWarp(std::function<Vec2(Vec2)> warp) { m_warps.push_back(std::move(warp)); }
void GlPainter::popWarp() { m_warps.pop_back(); }
}
