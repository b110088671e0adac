#pragma once

#include "engine/ui/Button.h"

namespace game {

/// A badge that says from which age on the game may be played. It opens the platform's notice about it, and hides where
/// there is none.
class UnderAgeLimitLevel : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<UnderAgeLimitLevel>& type)
    {
        type.Name("CommonGameModule.UnderAgeLimitLevel").Base<engine::Component>();
        type.Field<&UnderAgeLimitLevel::m_button>("m_button").Field<&UnderAgeLimitLevel::imgs>("imgs");
    }
    void Start() override;

private:
    engine::Ref<engine::Button> m_button;
    std::vector<std::shared_ptr<engine::Sprite>> imgs;  ///< for 12, for 16 and, in front, for all other ages
};

}  // namespace game
