#include "app/Start.h"

#include "engine/assets/Assets.h"

namespace app {

void AddActions(engine::Actions&) {}

void Start() {}

bool IsPictureComplete() { return !engine::Assets::Get().Loading(); }

}  // namespace app
