#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Type.h"

namespace game {

/// The ids of guides in saves.
enum class GudieType { None, UnlockKitchenware = 1001, UngradeShopFacility = 1002, UnlockShopBuff = 1003 };
inline std::span<const engine::EnumEntry> EnumNames(GudieType)
{
    static constexpr engine::EnumEntry names[] = {
        {"None", 0}, {"UnlockKitchenware", 1001}, {"UngradeShopFacility", 1002}, {"UnlockShopBuff", 1003}};
    return names;
}

/// One of the first steps. `GuideControl` has one run at a time, and each is completed once.
class BaseGuide : public engine::Tracked {
public:
    explicit BaseGuide(game::GudieType type) : GudieType(type) {}
    virtual ~BaseGuide() = default;

    virtual bool IsKnown() const = 0;   ///< the player has done it before, without being led
    virtual bool CanStart() const = 0;  ///< its moment has come
    virtual void Start() {}
    virtual void Update() = 0;  ///< in each frame while it runs
    virtual void End() {}
    virtual std::string ToText() const = 0;  ///< what it waits for, for testers

    const game::GudieType GudieType;

protected:
    int Stage() const;  ///< as saved: 0 before the first, below 0 once it is completed
    void SaveStage(int stage) const;
};

}  // namespace game
