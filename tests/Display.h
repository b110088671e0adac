/*
 * Runs an Xvfb server while the object lives and points DISPLAY at it, for programs that start
 * later. The constructor blocks until the server has written the number it chose.
 */
#pragma once

#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <cstring>
#include <string>

/// A display of the test's own, in memory.
class Display {
public:
    Display()
    {
        int ends[2];
        if (pipe(ends) != 0) return;
        server = fork();
        if (server == 0) {
            const std::string number = std::to_string(ends[1]);
            execlp("Xvfb", "Xvfb", "-displayfd", number.c_str(), "-screen", "0", "1200x1000x24", nullptr);
            _exit(1);
        }
        // With this end open here too, `read` would wait forever for a server that failed to
        // start.
        close(ends[1]);
        char name[16] = ":";
        const bool stands = read(ends[0], name + 1, sizeof name - 2) > 0;
        close(ends[0]);
        if (stands) setenv("DISPLAY", std::string(name, strcspn(name, "\n")).c_str(), 1);
    }
    ~Display()
    {
        kill(server, SIGTERM);
        waitpid(server, nullptr, 0);
    }

private:
    pid_t server = -1;
};
