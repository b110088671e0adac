#pragma once

namespace engine {

/// A desktop that goes away, as when its user logs out, ends the program at once. This is called before, on the main
/// thread, and can't show anything any more.
void BeforeDisplayIsLost(void (*call)());

}  // namespace engine
