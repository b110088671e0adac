#pragma once

#include <string>

#include "engine/base/Single.h"

namespace engine {

/// What the program shares with others on its machine.
class SystemServices : public Single<SystemServices> {
public:
    std::string Clipboard() const;
    void SetClipboard(const std::string& text);

    /// Opens an http or https address in the browser. False for anything else, and if there is no browser.
    bool OpenLink(const std::string& address);

    /// Without a desktop, which is how it begins, there is a clipboard of the program's own, and links only go to the
    /// log: tests and headless runs neither read nor disturb anything.
    void SetDesktop(bool on) { desktop = on; }

private:
    bool desktop = false;
    std::string clipboard;
};

}  // namespace engine
