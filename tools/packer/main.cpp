/*
 * Packs a content folder from the command line and tells the caller how it went: 2 for a wrong
 * number of arguments, 1 if there were mistakes, 0 otherwise.
 */
#include <cstdio>

#include "app/Start.h"
#include "engine/Player.h"
#include "packer/Packer.h"

int main(int count, char** arguments)
{
    // The count includes the program's own name, so 3 means CONTENT and OUTPUT alone.
    if (count != 3 && count != 4) {
        std::puts(
            "usage: packer CONTENT OUTPUT [NAME]\n"
            "Turns the files in the folder CONTENT into the program's built-in files in the folder OUTPUT.\n"
            "With a NAME they are plain bundles, and their manifest has that name.");
        return 2;
    }
    const engine::Player player;
    app::AddContentTypes(engine::ContentTypes::Get());
    const packer::PackResult result = packer::Pack(arguments[1], arguments[2], count == 4 ? arguments[3] : "");
    for (const std::string& missing : result.missing) std::printf("%s\n", missing.c_str());
    for (const std::string& heard : result.heard) std::printf("%s\n", heard.c_str());
    std::fflush(stdout);  // in a build's output the mistakes stand last
    for (const std::string& mistake : result.mistakes) std::fprintf(stderr, "%s\n", mistake.c_str());
    // A single mistake fails the run, whatever was packed.
    if (!result.mistakes.empty()) return 1;
    if (result.written > 0) std::printf("packed %d bundles\n", result.packed);
    return 0;
}
