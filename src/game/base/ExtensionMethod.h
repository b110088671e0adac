#pragma once

#include <optional>
#include <string>
#include <vector>

#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

#include "core/utils/RandomHelper.h"
#include "engine/base/BigInteger.h"
#include "engine/base/DateTime.h"
#include "engine/scene/SceneObject.h"
#include "sdk/ads/UIVideoBtn.h"

namespace game {

enum class VehicleDir { Up, Down, Left, Right };
enum class TakeOffDir { None, Left, Right };
std::span<const engine::EnumEntry> EnumNames(VehicleDir);
std::span<const engine::EnumEntry> EnumNames(TakeOffDir);

/// Small operations on numbers, texts, places and lists that the game's features share.
class ExtensionMethod {
public:
    static std::string ToGoldString(const engine::BigInteger& gold);  ///< as players read it: "12.3K"
    static engine::BigInteger ToBigInteger(const std::string& text);  ///< 0, with an error, for what is no number

    static glm::vec3 ToVector3(const std::vector<float>& values);                  ///< 0 for fewer than three
    static std::optional<glm::vec3> ToVector3Int(const std::vector<int>& values);  ///< two numbers on the ground
    static glm::vec3 ToPedestalLocalScale(const std::vector<int>& values);         ///< 1 unless there are two

    static void Reset(engine::Transform& transform, float scale);
    /// Turns to face the target along one of the four axes of the ground.
    static void LookAtByProjectOnAxis(engine::Transform& transform, const glm::vec3& target);
    static glm::quat VehicleDir2Quaternion(VehicleDir direction);
    static glm::quat AirShipTakeOffDir2Quaternion(TakeOffDir direction);
    /// A whole place on the ground within a rectangle of this centre and size.
    static glm::vec3 RamdomPosInRect(const glm::vec2& centre, const glm::vec2& size);

    /// Takes a random element out of the list; none if it is empty.
    template <class List>
    static std::optional<typename List::value_type> GetRandomElement(List& list)
    {
        if (list.empty()) return std::nullopt;
        const auto place = std::next(list.begin(), core::RandomHelper::Random(0, static_cast<int>(list.size()) - 1));
        std::optional element(std::move(*place));
        list.erase(place);
        return element;
    }

    /// How many parts of the interface lie there: one is the surface through which the shop is touched.
    static int ClickUICount(glm::vec2 screenPoint);

    /// Has a button give its reward for a video, or to those who see none for a plain click.
    static void SetUIVideoBtnCallback(sdk::UIVideoBtn& button, engine::Callback<void(bool)> rewarded, bool plainClick);

    static engine::DateTime Trans2DateTime(const std::string& text, const std::string& format);
    static engine::DateTime UnixLongTicks2DateTime(std::int64_t seconds);  ///< the wall clock of UTC+8

    /// Puts the object's own box into the way of those who walk, or takes it away.
    static void UpdateGraphs(engine::SceneObject& object, bool enabled);
    /// The same for all boxes of a part of the shop that comes or goes.
    static void UpdateGraphWithChildrenCollider(engine::SceneObject* object, bool enabled);
};

}  // namespace game
