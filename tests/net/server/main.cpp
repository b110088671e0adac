// The tests' account server as a program, to play against by hand. It says where it is, tells of each request, and
// takes the names of faults on its input; an empty line ends a fault.

#include <fmt/format.h>
#include <unistd.h>

#include <iostream>

#include "engine/TemporaryFolder.h"
#include "net/server/AccountServer.h"

int main(int count, char** arguments)
{
    const TemporaryFolder folder;
    const bool speaksTls = count == 2 && std::string(arguments[1]) == "--tls";
    const auto print = [](const std::string& line) {
        fmt::print("{}\n", line);
        std::fflush(stdout);
    };
    AccountServer server(speaksTls ? TestServer::Certify(folder / "certificate") : "", print);
    print(server.Address());
    for (std::string line; std::getline(std::cin, line);) server.SetFault(line);
    pause();
}
