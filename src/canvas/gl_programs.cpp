/*
 * Keeps the list of known shades and compiles a GL program for each when it is first used. A Shade
 * is an index into the list that shades() holds for the whole process, and GlPrograms keeps its
 * programs under the same indices. Shades are added by name and never removed, so an index stays
 * valid. Uniform values are stored with the shade and reach GL in use().
 */
#include "canvas/gl_programs.h"
#include "canvas/files.h"
#include "canvas/log.h"
#include "canvas/paint.h"
#include <GLES2/gl2.h>

namespace canvas {
namespace {

// An empty source marks a shade that could not be had; asking for it gives Shade::None.
struct ShadeFile {
    std::string file, source;
    std::map<std::string, float, std::less<>> uniforms;
};
// Has to keep the order of the list in shades(), because these values are used as its indices.
enum BuiltIn { Tinted, Untinted, Flat, Hole }; // the first is Shade::None
std::vector<ShadeFile>& shades() {
    static std::vector<ShadeFile> all{
        {"tinted", "void main() { gl_FragColor = texture2D(picture, place) * color; }", {}},
        {"untinted", "void main() { gl_FragColor = texture2D(picture, place); }", {}},
        {"flat", "void main() { gl_FragColor = color; }", {}},
        {"hole", "void main() { gl_FragColor = texture2D(picture, place).a > 0.01 ? vec4(0.0) : color; }", {}}};
    return all;
}

// Every fragment program gets these from here; pictures come with premultiplied colours.
// Software GL has a way of drawing upright rectangles that is three times as fast. It takes it only when the sampler is
// highp, textures have blue first, and the window has no depth buffer. `color` must keep a precision of its own: packed
// together with `place`, it is misread there.
constexpr char vertexText[] = R"(
attribute vec4 corner;
attribute vec4 tint;
uniform vec4 viewport;
varying vec2 place;
varying mediump vec4 color;
void main() {
    place = corner.zw;
    color = tint;
    gl_Position = vec4((corner.xy - viewport.xy) * 2.0 / viewport.zw - 1.0, 0.0, 1.0);
}
)";
// Goes in front of every fragment source, so a shader file must not declare these names again.
constexpr char fragmentHead[] = R"(precision highp float;
varying vec2 place;
varying mediump vec4 color;
uniform highp sampler2D picture;
)";

// Returns the shader even when it doesn't compile; linking with it then fails, and `reason` has
// the log.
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
    // Locations count from the next linking on, so they are bound before it. As they are the same
    // in all programs, the painter sets up its attributes just once.
    glBindAttribLocation(id, GlPrograms::Corner, "corner");
    glBindAttribLocation(id, GlPrograms::Tint, "tint");
    glLinkProgram(id);
    // The program still holds its shaders, so GL frees them together with it.
    glDeleteShader(vertex);
    glDeleteShader(pixel);
    GLint sound = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &sound);
    if (sound)
        return id;
    glDeleteProgram(id);
    return 0;
}
}

Shade untintedShade() { return Shade(Untinted); }
Shade flatShade() { return Shade(Flat); }
Shade holeShade() { return Shade(Hole); }

// The first source under a name stays: a second call with other text returns the known shade.
Shade shadeFromText(Name name, std::string fragment) {
    auto& all = shades();
    for (size_t i = 1; i < all.size(); ++i)
        if (all[i].file == name)
            return all[i].source.empty() ? Shade::None : Shade(i);
    // An empty source is added too, so that a missing file is read and reported only once.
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

// Takes effect when the batches are drawn, not when quads are noted: the last value set before
// finish() counts for the whole frame. Shade::None and unknown shades are ignored.
void setUniform(Shade shade, Name uniform, float value) {
    if (shade != Shade::None && size_t(shade) < shades().size())
        shades()[size_t(shade)].uniforms.insert_or_assign(std::string(uniform), value);
}

// Needs the GL context that the programs were made in.
GlPrograms::~GlPrograms() {
    for (const Program& program : m_programs)
        glDeleteProgram(program.id);
}

void GlPrograms::use(Shade shade, const Rect& viewport) {
    // Shades may have been added since the last call.
    m_programs.resize(shades().size());
    Program& program = m_programs[size_t(shade)];
    const ShadeFile& file = shades()[size_t(shade)];
    // A shade that fails is reported and gets the tinted program in its own slot, so it isn't
    // compiled and reported again for each batch.
    if (std::string reason; !program.id && !(program.id = link(file.source, reason))) {
        reportError("shader " + file.file + ": " + reason);
        program.id = link(shades()[Tinted].source, reason);
    }
    glUseProgram(program.id);
    // A program keeps its uniforms, so the viewport is sent only when it differs from the one this
    // program saw last.
    if (std::exchange(program.viewport, viewport) != viewport)
        glUniform4f(glGetUniformLocation(program.id, "viewport"), viewport.x, viewport.y, viewport.w, viewport.h);
    // Sent at each use, since the values may have changed; GL ignores a name that the program
    // doesn't have.
    for (auto& [name, value] : file.uniforms)
        glUniform1f(glGetUniformLocation(program.id, name.c_str()), value);
}

// Passes over empty sources, which never get a program of their own.
std::optional<Shade> GlPrograms::unused() const {
    for (size_t i = 0; i < shades().size(); ++i)
        if (!shades()[i].source.empty() && (i >= m_programs.size() || !m_programs[i].id))
            return Shade(i);
    return std::nullopt;
}
}
