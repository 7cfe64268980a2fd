/*
 * Builds shader programs and hands them their inputs. Each text is compiled behind a common head
 * made once from the look in shapes.json, so that both stages share the same constants, and then
 * the two are linked. Afterwards Use must come before Set or Read, because these act on the
 * program in use.
 */
#include "engine/render/Shader.h"

#include "engine/assets/Assets.h"

#include <epoxy/gl.h>
#include <glm/gtc/type_ptr.hpp>

#include <sstream>

namespace
{
const std::string& Constants()
{
    static const std::string text = []
    {
        std::ostringstream lines;
        // The version has to be the first line of a shader, which is why the texts themselves
        // carry none. With showpoint a 1 is written as 1.00000, a float literal.
        lines << "#version 330 core\n" << std::showpoint;
        // A list becomes a vec3 of its first three numbers, and entries that are neither list nor
        // number are left out.
        for (const auto& [name, value] : Assets::Document("shapes.json")["look"].Items())
            if (value.IsList())
                lines << "const vec3 " << name << " = vec3(" << value[0].AsFloat() << ", " << value[1].AsFloat() << ", "
                      << value[2].AsFloat() << ");\n";
            else if (value.IsNumber())
                lines << "const float " << name << " = " << value.AsFloat() << ";\n";
        return lines.str();
    }();
    return text;
}

void Compile(GLuint program, GLenum kind, std::string_view text)
{
    const GLuint shader = glCreateShader(kind);
    const std::string source = Constants() + std::string(text);
    const char* const start = source.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    char message[1000] = "";
    glGetShaderInfoLog(shader, sizeof message, nullptr, message);
    // Drivers also leave notes on success, so any text is only a warning; linking decides whether
    // the shader works.
    if (*message)
        Errors::Warn(message);
    glAttachShader(program, shader);
    // This only marks it for deletion: it lives on as long as it is attached to the program.
    glDeleteShader(shader);
}
} // namespace

Shader::Shader(std::string_view name, std::string_view corners, std::string_view pixels) : program(glCreateProgram())
{
    Compile(program, GL_VERTEX_SHADER, corners);
    Compile(program, GL_FRAGMENT_SHADER, pixels);
    glLinkProgram(program);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    char message[1000] = "";
    glGetProgramInfoLog(program, sizeof message, nullptr, message);
    if (!good)
        Errors::Report("shader " + std::string(name) + " does not work, what it draws is missing: " + message);
}

void Shader::Use() const
{
    glUseProgram(program);
}
int Shader::Place(const char* name) const
{
    // A name that the linked program does not use gives -1, and OpenGL silently ignores a value
    // set there. So variants may be given uniforms that they lack.
    return glGetUniformLocation(program, name);
}
void Shader::Set(const char* name, const Mat4& value) const
{
    glUniformMatrix4fv(Place(name), 1, false, glm::value_ptr(value));
}
void Shader::Set(const char* name, const glm::mat3& value) const
{
    glUniformMatrix3fv(Place(name), 1, false, glm::value_ptr(value));
}
void Shader::Set(const char* name, Vec3 value) const
{
    glUniform3fv(Place(name), 1, glm::value_ptr(value));
}
void Shader::Set(const char* name, Vec2 value) const
{
    glUniform2fv(Place(name), 1, glm::value_ptr(value));
}
void Shader::Set(const char* name, float value) const
{
    glUniform1f(Place(name), value);
}
void Shader::Set(const char* name, glm::ivec2 value) const
{
    glUniform2i(Place(name), value.x, value.y);
}
void Shader::Set(const char* name, int value) const
{
    glUniform1i(Place(name), value);
}

void Shader::Read(const char* name, int place, unsigned texture) const
{
    Set(name, place);
    glActiveTexture(GL_TEXTURE0 + place);
    glBindTexture(GL_TEXTURE_2D, texture);
}
