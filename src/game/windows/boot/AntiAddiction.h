#pragma once

#include "engine/motion/Tween.h"
#include "sdk/IAntiAddiction.h"

namespace game {

/// Advice on health that runs across the screen of a Chinese device, once in a run of the program.
class AntiAddiction : public engine::Component, public sdk::IAntiAddiction {
public:
    static void Describe(engine::TypeBuilder<AntiAddiction>& type)
    {
        type.Name("Game.AntiAddiction").Base<engine::Component>();
        type.Field<&AntiAddiction::AntiAddictionTxt>("AntiAddictionTxt");
    }

    void Start() override;
    void InitAntiAddiction(engine::SceneObject& parent, engine::RectTransform& root, bool isTop,
                           float offsetY) override;
    void ShowAntiAddiction(const std::string& color, const std::string& text) override;
    void CloseAntiAddiction() override;

    static inline bool wasShown = false, wasClosed = false;

private:
    engine::Task<> Run();

    engine::Ref<engine::RectTransform> AntiAddictionTxt;
    engine::Ref<engine::RectTransform> root;
    std::string notice;
    engine::Tween marquee;
};

}  // namespace game
