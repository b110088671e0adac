/*
 * Runs a shell command and collects its exit code and its output, errors included.
 */
#pragma once

#include <sys/wait.h>

#include <cstdio>
#include <string>

struct ProgramRun {
    int status = -1;
    std::string output;
};

/// Runs a program as a user would, to its end.
inline ProgramRun RunProgram(const std::string& command)
{
    ProgramRun run;
    FILE* pipe = popen((command + " 2>&1").c_str(), "r");
    for (char buffer[4096]; const auto count = std::fread(buffer, 1, sizeof buffer, pipe);)
        run.output.append(buffer, count);
    const int status = pclose(pipe);
    // Without a normal exit there is no code, and the status stays -1.
    if (WIFEXITED(status)) run.status = WEXITSTATUS(status);
    return run;
}
