#include "engine/render/Renderer.h"

#include "engine/render/SceneRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Renderer::Describe(TypeBuilder<Renderer>& type)
{
    type.Name("Engine.Renderer").Base<Component>();
    type.Field<&Renderer::sorting>("sorting").Field<&Renderer::material>("material");
}

void Renderer::SetMaterial(std::shared_ptr<Material> shared)
{
    material = std::move(shared);
    ownsMaterial = false;
}

Material& Renderer::OwnMaterial()
{
    if (!ownsMaterial) material = material ? std::make_shared<Material>(*material) : std::make_shared<Material>();
    ownsMaterial = true;
    return *material;
}

void Renderer::OnEnabled()
{
    SceneRenderer::Get().renderers.push_back(this);
    OnParentChanged();
}

void Renderer::OnDisabled() { std::erase(SceneRenderer::Get().renderers, this); }

void Renderer::OnParentChanged() { sheet = GetObject().GetComponentInParents<Sheet>(); }

}  // namespace engine
