#pragma once

#include "core/frame/IControl.h"
#include "engine/base/Callback.h"

namespace game {

/// Ids of "LimitedTimePackConfig".
enum class LimitedPackType { SummerPack = 10001 };
inline std::span<const engine::EnumEntry> EnumNames(LimitedPackType)
{
    static constexpr engine::EnumEntry names[] = {{"SummerPack", int(LimitedPackType::SummerPack)}};
    return names;
}

/// The summer gift: a pack that is sold once, between two dates on the clock of UTC+8.
class LimitedTimePackCtrl : public core::ControlBase<LimitedTimePackCtrl> {
public:
    void Updata(float elapsed, float realElapsed) override;

    /// False for a pack that the table doesn't have: then nothing is given.
    bool Deliver(int pack);
    std::string SummerPackRemainingTime() const;  ///< empty while it is more than a month

    static bool IsOnSale();
    /// Each second whether it is.
    engine::CallbackList<void(bool)> SummerPackEntryEvent{[](auto& tell) { tell(IsOnSale()); }};

private:
    float sinceLastSecond = 0;
};

}  // namespace game
