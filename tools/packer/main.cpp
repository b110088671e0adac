#include <cstdio>

#include "app/Start.h"
#include "engine/Player.h"
#include "packer/Packer.h"

int main(int count, char** arguments)
{
    if (count != 4) {
        std::puts(
            "usage: packer CONTENT OUTPUT NAME\n"
            "Turns the files in the folder CONTENT into bundles in the folder OUTPUT, with their manifest as NAME.");
        return 2;
    }
    const engine::Player player;
    app::AddContentTypes(engine::ContentTypes::Get());
    const packer::PackResult result = packer::Pack(arguments[1], arguments[2], arguments[3]);
    for (const std::string& mistake : result.mistakes) std::fprintf(stderr, "%s\n", mistake.c_str());
    if (!result.mistakes.empty()) return 1;
    if (result.written > 0) std::printf("packed %d bundles\n", result.packed);
    return 0;
}
