#include "app/Start.h"

namespace app {

void AddActions(engine::Actions&) {}

void Start() {}

bool IsPictureComplete() { return true; }

}  // namespace app
