#pragma once

#include "ui/view/UIOutlet.h"

namespace ui {

/// A part of a model to which others attach something.
struct ModelOutletInfo {
    std::string NodeName;
    engine::Ref<engine::SceneObject> transform;

    static void Describe(engine::TypeBuilder<ModelOutletInfo>& type)
    {
        type.Field<&ModelOutletInfo::NodeName>("NodeName").Field<&ModelOutletInfo::transform>("transform");
    }
};

/// Finds the parts of a model by name.
class ModelOutlet final : public engine::Component {
public:
    static void Describe(engine::TypeBuilder<ModelOutlet>& type)
    {
        type.Name("GameFrame.UI.ModelOutlet").Base<engine::Component>();
        type.Field<&ModelOutlet::OutletInfos>("OutletInfos");
    }

    std::vector<ModelOutletInfo> OutletInfos;

    /// All of them, as they were on first use. Throws if two have the same name.
    const OutletMap& dicOutletInfo();
    /// None if there is none of that name.
    engine::SceneObject* GetNode(std::string_view name);
    template <class T>
    T* GetComponent(std::string_view name)
    {
        const engine::SceneObject* node = GetNode(name);
        return node ? node->GetComponent<T>() : nullptr;
    }

private:
    OutletMap nodes;
};

}  // namespace ui
