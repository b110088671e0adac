#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/render/SolidPart.h"
#include "engine/scene/SceneObject.h"

namespace game {

/// Gives a model other colours than its template has, so that all coats share one body.
class Coat : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Coat>& type)
    {
        type.Name("Game.Coat").Base<engine::Component>().Field<&Coat::colors>("colors");
    }
    void OnCreated() override { Recolor(GetObject(), colors); }

    using Colors = std::map<std::string, glm::vec4>;  ///< by the template's: "#f2a04e"
    using Covered = std::vector<std::pair<engine::Ref<engine::SolidPart>, glm::vec4>>;
    /// Returns the parts that have another colour now, with the one that they had.
    static Covered Recolor(const engine::SceneObject& model, const Colors& colors);

    Colors colors;
};

/// Parts on the arms, which swing on their own, that come and go with the cloth that has this component.
class Sleeves : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<Sleeves>& type)
    {
        type.Name("Game.Sleeves").Base<engine::Component>().Field<&Sleeves::parts>("parts");
    }
    void OnEnabled() override { Show(true); }
    void OnDisabled() override { Show(false); }

    std::vector<engine::Ref<engine::SceneObject>> parts;

private:
    void Show(bool shown) const
    {
        for (const auto& part : parts)
            if (part) part->SetActive(shown);
    }
};

/// Where things are fastened to a model.
class BoneParent : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<BoneParent>& type)
    {
        type.Name("Game.BoneParent").Base<engine::Component>().Field<&BoneParent::Bone>("Bone");
        type.Field<&BoneParent::HeadBone>("HeadBone").Field<&BoneParent::HandholdBone>("HandholdBone");
    }

    engine::Ref<engine::SceneObject> Bone, HeadBone, HandholdBone;
};

}  // namespace game
