#pragma once

#include <string>

#include "engine/assets/ContentTypes.h"
#include "engine/base/Actions.h"

namespace app {

// What the program is about: all that `Program` knows of it.

/// Lets content use the components and kinds of assets of every layer, in the program and the packer alike.
void AddContentTypes(engine::ContentTypes& types);
/// Gives each layer the chance to add what testers can do.
void AddActions(engine::Actions& actions);
/// For whom the program runs. Testers get notices and tools that other players never see.
struct Player {
    bool isTester = true;
    bool isHeadless = true;
    std::string packages;  ///< as `Options` has it
};
/// Opens what the program shows first.
void Start(const Player& player = {});
/// In place of `Start`, while another program plays with the same saves: says so, and quits once that was read.
void ShowAlreadyRunning();
/// Gives everything back, once the player's progress is saved.
void End();
/// Whether everything that was asked for has come, so that a picture of it is worth taking.
bool IsPictureComplete();

}  // namespace app
