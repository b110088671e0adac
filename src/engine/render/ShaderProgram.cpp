/*
 * Compiles and links two shaders into one GL program and lists its active uniforms once, so that
 * PlaceOf searches that list and needn't ask the driver. Build comes first; after it a caller puts
 * the program to use before setting values at the places found. A shader that doesn't compile is
 * logged but still attached; the link then fails and Build returns false.
 */
#include "engine/render/ShaderProgram.h"

#include "engine/base/Log.h"
#include "engine/render/Gl.h"

namespace engine {
namespace {

GLuint Compile(GLenum kind, std::string_view name, std::string_view code)
{
    const GLuint shader = glCreateShader(kind);
    // A view needn't end in a zero, so its length goes along.
    const char* text = code.data();
    const auto length = GLint(code.size());
    glShaderSource(shader, 1, &text, &length);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        char words[1024];
        glGetShaderInfoLog(shader, sizeof words, nullptr, words);
        Log::Error("shader {} doesn't compile: {}", name, words);
    }
    return shader;
}

}  // namespace

bool ShaderProgram::Build(std::string_view name, std::string_view vertexCode, std::string_view fragmentCode)
{
    const GLuint id = program.Make();
    for (const GLuint shader :
         {Compile(GL_VERTEX_SHADER, name, vertexCode), Compile(GL_FRAGMENT_SHADER, name, fragmentCode)}) {
        glAttachShader(id, shader);
        glDeleteShader(shader);  // goes with the program
    }
    glLinkProgram(id);
    GLint linked = 0, count = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &linked);
    // Cleared before the check, so a failed build leaves no places of an earlier one.
    values.clear();
    if (!linked) return false;

    // glUniform1i below writes to the program in use.
    glUseProgram(id);
    glGetProgramiv(id, GL_ACTIVE_UNIFORMS, &count);
    int units = 0;
    for (GLint i = 0; i < count; ++i) {
        char text[128];
        GLint size = 0;
        GLenum type = 0;
        glGetActiveUniform(id, GLuint(i), sizeof text, nullptr, &size, &type, text);
        const bool texture = type == GL_SAMPLER_2D || type == GL_SAMPLER_2D_SHADOW;
        const int place = glGetUniformLocation(id, text);
        values.push_back({text, place, type, texture ? units : -1});
        if (texture) glUniform1i(place, units++);
    }
    return true;
}

void ShaderProgram::Use() const { glUseProgram(program.Id()); }

int ShaderProgram::PlaceOf(std::string_view value) const
{
    for (const Value& known : values)
        if (known.name == value) return known.place;
    // glUniform calls ignore the place -1.
    return -1;
}

}  // namespace engine
