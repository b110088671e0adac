/*
 * Converts numbers, texts and directions, and sets up buttons and colliders, without any state of
 * its own. The ground is the plane of x and z, with forward along +z, so pairs of numbers become x
 * and z. Conversions that can't use their input give a neutral value, such as zero, no rotation or
 * nullopt.
 */
#include "game/base/ExtensionMethod.h"

#include "core/log/CLog.h"
#include "core/utils/BigNumExtension.h"
#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "engine/nav/PathGrids.h"
#include "engine/scene/BoxCollider.h"
#include "engine/ui/Canvas.h"
#include "ui/extension/UIExtension.h"

namespace game {
namespace {

constexpr glm::vec3 kForward{0, 0, 1}, kBack{0, 0, -1}, kLeft{-1, 0, 0}, kRight{1, 0, 0};

}  // namespace

std::string ExtensionMethod::ToGoldString(const engine::BigInteger& gold)
{
    return core::BigNumExtension::BigToString(gold * 100);  // it counts hundredths
}

engine::BigInteger ExtensionMethod::ToBigInteger(const std::string& text)
{
    const auto value = engine::BigInteger::Parse(text);
    if (!value) core::CLog::Error(text);
    return value.value_or(0);
}

glm::vec3 ExtensionMethod::ToVector3(const std::vector<float>& values)
{
    return values.size() > 2 ? glm::vec3(values[0], values[1], values[2]) : glm::vec3(0);
}

// The second number becomes z: {3, 5} gives (3, 0, 5). Any other count gives nullopt.
std::optional<glm::vec3> ExtensionMethod::ToVector3Int(const std::vector<int>& values)
{
    if (values.size() != 2) return std::nullopt;
    return glm::vec3(values[0], 0, values[1]);
}

glm::vec3 ExtensionMethod::ToPedestalLocalScale(const std::vector<int>& values)
{
    return values.size() == 2 ? glm::vec3(values[0], 1, values[1]) : glm::vec3(1);
}

void ExtensionMethod::Reset(engine::Transform& transform, float scale)
{
    transform.SetLocal(glm::vec3(0), glm::quat(1, 0, 0, 0), glm::vec3(scale));
}

// The axis with the largest dot product wins, and height plays no part. A way of (3, 0, -5) gives
// -5, 5, -3 and 3 for forward, back, left and right, so it looks back. On a tie the first in that
// order is taken; a target straight above therefore turns it forward.
void ExtensionMethod::LookAtByProjectOnAxis(engine::Transform& transform, const glm::vec3& target)
{
    const glm::vec3 way = target - transform.Position();
    const glm::vec3 axes[] = {kForward, kBack, kLeft, kRight};
    float longest = 0;
    for (const glm::vec3& axis : axes) longest = std::max(longest, glm::dot(way, axis));
    for (const glm::vec3& axis : axes)
        if (engine::Approximately(glm::dot(way, axis), longest)) return transform.LookAlong(axis);
}

std::span<const engine::EnumEntry> EnumNames(VehicleDir)
{
    // Static, because the span handed back only points at the array.
    static constexpr engine::EnumEntry names[] = {{"Up", 0}, {"Down", 1}, {"Left", 2}, {"Right", 3}};
    return names;
}

std::span<const engine::EnumEntry> EnumNames(TakeOffDir)
{
    static constexpr engine::EnumEntry names[] = {{"None", 0}, {"Left", 1}, {"Right", 2}};
    return names;
}

// Up looks along -z and Down along +z.
glm::quat ExtensionMethod::VehicleDir2Quaternion(VehicleDir direction)
{
    switch (direction) {
        case VehicleDir::Up:
            return engine::LookRotation(kBack);
        case VehicleDir::Down:
            return engine::LookRotation(kForward);
        case VehicleDir::Left:
            return engine::LookRotation(kLeft);
        case VehicleDir::Right:
            return engine::LookRotation(kRight);
    }
    return glm::quat(1, 0, 0, 0);
}

glm::quat ExtensionMethod::AirShipTakeOffDir2Quaternion(TakeOffDir direction)
{
    if (direction == TakeOffDir::None) return glm::quat(1, 0, 0, 0);
    return engine::LookRotation(direction == TakeOffDir::Left ? kLeft : kRight);
}

glm::vec3 ExtensionMethod::RamdomPosInRect(const glm::vec2& centre, const glm::vec2& size)
{
    engine::Random& random = engine::Random::Shared();
    const float x = random.Range(centre.x - size.x / 2, centre.x + size.x / 2);
    const float z = random.Range(centre.y - size.y / 2, centre.y + size.y / 2);
    return glm::vec3(engine::RoundHalfEven(x), 0, engine::RoundHalfEven(z));
}

int ExtensionMethod::ClickUICount(glm::vec2 screenPoint)
{
    return static_cast<int>(engine::Canvases::Get().HitTest(screenPoint).size());
}

// Either the video button or the listener on its graphic is enabled, never both. A button without
// a target is left as it was, and the reward is not connected.
void ExtensionMethod::SetUIVideoBtnCallback(sdk::UIVideoBtn& button, engine::Callback<void(bool)> rewarded,
                                            bool plainClick)
{
    engine::Graphic* target = button.Target();
    if (!target) return;
    button.SetEnabled(!plainClick);
    // What makes it plain goes again with the first video: it would give the reward without one.
    ui::EventListener& clicks = ui::EventListener::Get(*target);
    clicks.SetEnabled(plainClick);
    using Heard = ui::EventListener::PointerDataDelegate;
    clicks.onDown = Heard::To<&sdk::UIVideoBtn::OnPointerDown>(&button);  // disabled, it still shows that it is pressed
    clicks.onUp = Heard::To<&sdk::UIVideoBtn::OnPointerUp>(&button);
    if (plainClick) return ui::UIExtension::AddClick(engine::Ref(target), [=] { rewarded(true); });
    // Cleared first, so that setting the button up again doesn't add a second reward to the same
    // video.
    button.RemoveVideoBtnListeners();
    button.AddVideoPlayCallBack(std::move(rewarded));
    button.VideoBtnShow(true);
}

engine::DateTime ExtensionMethod::Trans2DateTime(const std::string& text, const std::string& format)
{
    const auto date = engine::ParseDateTime(text, format);
    if (!date) core::CLog::Error("无法将字符串:" + text + "转换为DateTime");
    return date.value_or(engine::DateTime());
}

// Adds eight hours before the conversion: 0 becomes 28800000 milliseconds, which reads 08:00 on
// the first day of Unix time.
engine::DateTime ExtensionMethod::UnixLongTicks2DateTime(std::int64_t seconds)
{
    return engine::DateTime::FromUnixMilliseconds((seconds + 8 * 3600) * 1000);
}

void ExtensionMethod::UpdateGraphs(engine::SceneObject& object, bool enabled)
{
    auto* box = object.GetComponent<engine::BoxCollider>();
    if (!box) return;
    // The box has to change before the rescan, so that the grids see the place as it is now.
    box->SetEnabled(enabled);
    if (engine::PathGrids* grids = engine::PathGrids::Active()) grids->Rescan(box->WorldBounds());
}

// Each box causes its own rescan, so a part with many boxes costs many.
void ExtensionMethod::UpdateGraphWithChildrenCollider(engine::SceneObject* object, bool enabled)
{
    if (!object) return;
    for (engine::BoxCollider* box : object->GetComponentsBelow<engine::BoxCollider>(engine::SceneObject::Search::All))
        UpdateGraphs(box->GetObject(), enabled);
}

}  // namespace game
