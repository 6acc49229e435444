/*
 * Builds a GL program from a vertex and a fragment file under data/shaders/ and sets its uniforms.
 * The constructor reads, compiles and links in one go and throws std::runtime_error when a step
 * fails, so an object that exists is linked. The setters look a uniform up by name on each call
 * and write to whichever program is current, so Use() has to come before Set().
 */
#include "engine/render/ShaderProgram.h"

#include <epoxy/gl.h>
#include <fstream>
#include <sstream>
#include <stdexcept>

static std::string Read(const std::string& path)
{
    std::ifstream file(path);
    if (!file)
        throw std::runtime_error(path + ": cannot be opened");
    std::stringstream text;
    text << file.rdbuf();
    return text.str();
}

static unsigned Compile(unsigned kind, const std::string& path, const std::string& start)
{
    const std::string source = start + "#line 1\n" + Read(path);
    const unsigned shader = glCreateShader(kind);
    const char* lines = source.c_str();
    glShaderSource(shader, 1, &lines, nullptr);
    glCompileShader(shader);
    int isCompiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
    if (!isCompiled)
    {
        char log[4000];
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        throw std::runtime_error(path + ":\n" + log);
    }
    return shader;
}

ShaderProgram::ShaderProgram(const std::string& vertex, const std::string& fragment, const std::string& defines)
{
    const std::string folder = "data/shaders/";
    const std::string start =
        (epoxy_is_desktop_gl() ? "#version 330 core\n"
                               : "#version 300 es\nprecision highp float;\nprecision highp int;\n")
        + defines;
    // breeze.vert goes ahead of every vertex shader, so what it declares can be used there;
    // fragment shaders go without it.
    const unsigned shaders[] = {
        Compile(GL_VERTEX_SHADER, folder + vertex + ".vert", start + Read(folder + "breeze.vert")),
        Compile(GL_FRAGMENT_SHADER, folder + fragment + ".frag", start)};
    program = glCreateProgram();
    for (unsigned shader : shaders)
    {
        glAttachShader(program, shader);
        // An attached shader is only marked here; GL frees it together with the program.
        glDeleteShader(shader);
    }
    glLinkProgram(program);
    int isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked)
    {
        char log[4000];
        glGetProgramInfoLog(program, sizeof log, nullptr, log);
        throw std::runtime_error(vertex + " + " + fragment + ":\n" + log);
    }
}

ShaderProgram::~ShaderProgram() { glDeleteProgram(program); }

void ShaderProgram::Use() const { glUseProgram(program); }

// For a name that the linked program doesn't use, the location is -1, which glUniform ignores
// without an error.
void ShaderProgram::Set(const char* name, int value) const { glUniform1i(glGetUniformLocation(program, name), value); }

void ShaderProgram::Set(const char* name, float value) const
{
    glUniform1f(glGetUniformLocation(program, name), value);
}

void ShaderProgram::Set(const char* name, glm::vec2 value) const
{
    glUniform2fv(glGetUniformLocation(program, name), 1, &value.x);
}

void ShaderProgram::Set(const char* name, glm::vec3 value) const
{
    glUniform3fv(glGetUniformLocation(program, name), 1, &value.x);
}

void ShaderProgram::Set(const char* name, glm::vec4 value) const
{
    glUniform4fv(glGetUniformLocation(program, name), 1, &value.x);
}

void ShaderProgram::Set(const char* name, const glm::mat4& value) const
{
    // Not transposed, since glm stores matrices column by column, as GL expects.
    glUniformMatrix4fv(glGetUniformLocation(program, name), 1, false, &value[0].x);
}

void ShaderProgram::Set(const char* name, const std::vector<glm::vec3>& values) const
{
    // An empty vector has no first element to point at, so the uniform then keeps its former
    // values.
    if (!values.empty())
        glUniform3fv(glGetUniformLocation(program, name), static_cast<int>(values.size()), &values[0].x);
}

void ShaderProgram::Set(const char* name, const std::vector<glm::vec4>& values) const
{
    if (!values.empty())
        glUniform4fv(glGetUniformLocation(program, name), static_cast<int>(values.size()), &values[0].x);
}
