/*
 * Turns the command line into options, runs the program and reports failures on stderr and by the
 * exit code: 2 for a mistake in the options, 1 for an exception.
 */
#include <cstdio>
#include <exception>

#include "app/Options.h"
#include "app/Program.h"

int main(int count, char** arguments)
{
    const auto [options, mistake] = app::ParseOptions({arguments + 1, arguments + count});
    if (!mistake.empty()) {
        std::fprintf(stderr, "%s --help names all options.\n", mistake.c_str());
        return 2;
    }
    try {
        return app::Program(options).Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 1;
    }
}
