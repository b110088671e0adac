/*
 * Keeps enabled renderers in the scene renderer's list as plain pointers, so overrides of
 * OnEnabled and OnDisabled must call these. The sheet above is looked up again when the parent
 * changes.
 */
#include "engine/render/Renderer.h"

#include "engine/render/SceneRenderer.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Renderer::Describe(TypeBuilder<Renderer>& type)
{
    type.Name("Engine.Renderer").Base<Component>();
    type.Field<&Renderer::sorting>("sorting").Field<&Renderer::material>("material");
}

void Renderer::OnEnabled()
{
    SceneRenderer::Get().renderers.push_back(this);
    OnParentChanged();
}

void Renderer::OnDisabled() { std::erase(SceneRenderer::Get().renderers, this); }

void Renderer::OnParentChanged() { sheet = GetObject().GetComponentInParents<Sheet>(); }

}  // namespace engine
