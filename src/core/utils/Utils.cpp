/*
 * Helpers that place, copy and clear scene objects, and others that convert values and draw random
 * numbers. They hold no state; random numbers come from the engine's shared generator, and the
 * question whether a touch lies on the interface goes to the WindowsPort. AddChildByGUI builds on
 * SetParent, and RandomId on the whole-number Random.
 */
#include "core/utils/Utils.h"

#include <set>

#include "core/Ports.h"
#include "engine/base/FrameworkException.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/device/Input.h"

namespace core {

// --- scene objects ---------------------------------------------------------------------------------------------

engine::SceneObject* Utils::Child(const engine::SceneObject* parent, std::string_view path)
{
    return parent ? parent->Find(path) : nullptr;
}

engine::SceneObject* Utils::Peer(const engine::SceneObject* object, std::string_view path)
{
    if (!object || !object->Parent()) throw engine::FrameworkException("Only an object with a parent has peers.");
    return object->Parent()->Find(path);
}

void Utils::ClearChild(engine::SceneObject* parent)
{
    // Counting down keeps the remaining indices right, whether or not a destroyed child leaves the
    // list at once.
    for (int i = parent ? parent->ChildCount() : 0; i-- > 0;) parent->Child(i).Destroy();
}

void Utils::SetParent(engine::SceneObject* parent, engine::SceneObject* child, bool resetLocal)
{
    if (!parent || !child) return;
    child->SetParent(parent, engine::Keep::LocalPlace);
    if (!resetLocal) return;
    // glm::quat takes w first, so this is no rotation, at the parent's origin and in natural size.
    child->transform.SetLocal(glm::vec3(0), glm::quat(1, 0, 0, 0), glm::vec3(1));
    child->SetLayer(parent->Layer());
}

engine::SceneObject* Utils::AddChildByGUI(engine::SceneObject* parent, const engine::SceneObject* original)
{
    if (!original) return nullptr;
    engine::SceneObject& copy = engine::SceneObject::Copy(*original);
    // Without a parent SetParent does nothing, and the copy is still returned.
    SetParent(parent, &copy, true);
    return &copy;
}

engine::SceneObject& Utils::NewSceneObject(engine::SceneObject* parent, const std::string& name)
{
    return engine::SceneObject::Create(name, parent);
}

// --- values ----------------------------------------------------------------------------------------------------

float Utils::Float(const engine::Value& value)
{
    // A tie goes to the even digit: 0.125 becomes 0.12 and 0.375 becomes 0.38.
    return static_cast<float>(engine::RoundHalfEven(value.ToDouble(), 2));
}

float Utils::Random(float min, float max) { return engine::Random::Shared().Range(min, max); }
int Utils::Random(int min, int max) { return engine::Random::Shared().Range(min, max); }

int Utils::RandomId(int min, int max, std::span<const int> used)
{
    // An empty or reversed range is widened to hold just min.
    max = std::max(max, min + 1);
    const std::set<int> taken(used.begin(), used.end());
    const auto first = taken.lower_bound(min);
    const auto last = taken.lower_bound(max);
    // The set has dropped duplicates, and only used ids inside the range are subtracted.
    const auto free = max - min - std::distance(first, last);
    if (free <= 0) throw engine::FrameworkException("There is no free id.");
    // One draw among the free places is enough, without retries. For 1 … 5 with 2 and 4 used,
    // three are free: a draw of 3 passes 2 and becomes 4, then passes 4 and becomes 5.
    int id = Random(min, static_cast<int>(min + free));
    for (auto each = first; each != last && *each <= id; ++each) ++id;  // passes over the used ones
    return id;
}

// Without "_", npos + 1 wraps to 0 and the whole text is the answer.
std::string_view Utils::Uid(std::string_view text) { return text.substr(text.rfind('_') + 1); }

bool Utils::IsClickOnUI()
{
    const auto& touches = engine::Input::Touches();
    if (touches.empty()) return false;
    const glm::vec2 position = touches[0].position;
    return Port<WindowsPort>::Get().IsPointerOverUIObject(position.x, position.y);
}

}  // namespace core
