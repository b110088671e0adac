#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Record.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// A tree of objects to make copies of: `SceneObject::Copy(*shop->Root())`. Copies outlive it.
class Template : public Asset {
public:
    static void Describe(TypeBuilder<Template>& type) { type.Name("Engine.Template").Base<Asset>(); }

    explicit Template(std::unique_ptr<SceneObject> root) : root(std::move(root)) {}
    const SceneObject& Root() const { return *root; }

private:
    std::unique_ptr<SceneObject> root;
};

/// The objects of a scene: all that stands at the top of it hangs below one root that isn't part of it.
class SceneTemplate : public Template {
public:
    static void Describe(TypeBuilder<SceneTemplate>& type) { type.Name("Engine.SceneTemplate").Base<Template>(); }
    using Template::Template;
};

/// A template between its source and the objects.
struct TemplateObject {
    /// Some fields of a component as a JSON record. What one leaves out keeps the value that those before it gave.
    struct Fields {
        std::string json;
        int up = 0;        ///< how many parents above its object its references begin
        std::string file;  ///< where they stand in the source; not stored
        int line = 1;
    };
    struct Part {
        std::string type;
        std::vector<Fields> fields;
    };
    std::string name;
    std::string tag;
    std::string layer;  ///< empty: the parent's
    bool active = true;
    glm::vec3 position{0};
    glm::vec3 rotation{0};  ///< degrees
    glm::vec3 scale{1};
    std::vector<Part> components;
    std::vector<TemplateObject> children;
    std::string file;  ///< where it begins in its source; not stored
    int line = 1;

    static void Describe(TypeBuilder<TemplateObject>& type);
};

std::string WriteTemplate(const TemplateObject& root);
/// False if the bytes are no template.
bool ReadTemplate(std::string_view bytes, TemplateObject& root);

/// Finds the asset that a field names and sets the field to it; false if there is none that fits.
using AssetLinker = std::function<bool(const ValueType& type, void* field, std::string_view name)>;

/// What didn't fit; told for each mistake, where somebody wants to know.
struct TemplateError {
    std::string object;     ///< "LoadingUI/Slider"
    std::string component;  ///< empty for the object itself
    const TemplateObject::Fields* fields;
    RecordError error;
};

/// Makes the objects. What doesn't fit is left out.
std::unique_ptr<SceneObject> BuildTemplate(const TemplateObject& root, const AssetLinker& linkAsset,
                                           std::vector<TemplateError>* errors = nullptr);

}  // namespace engine
