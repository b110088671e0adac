#pragma once

#include "engine/assets/Sprite.h"
#include "engine/ui/Graphic.h"

namespace engine {

/// How much of an image shows.
enum class ImageFill {
    Whole,
    Bar,   ///< from the left
    Ring,  ///< clockwise from the top
};
std::span<const EnumEntry> EnumNames(ImageFill);

/// A sprite that covers the object's rectangle; its borders keep their size. Without a sprite it is a plain area, with
/// one whose atlas isn't loaded yet it shows nothing.
class Image : public Graphic, public PointerFilter {
public:
    static void Describe(TypeBuilder<Image>& type);

    const std::shared_ptr<Sprite>& GetSprite() const { return sprite; }
    void SetSprite(std::shared_ptr<Sprite> value);
    /// Takes the size of its sprite.
    void SetNativeSize();

    float FillAmount() const { return fillAmount; }  ///< 0…1
    void SetFillAmount(float value);

    /// Pixels of less alpha let the pointer through.
    void SetLeastAlphaForPointer(float value) { leastAlpha = value; }

    glm::vec2 PreferredSize() override;
    bool TakesPointerAt(glm::vec2 screenPoint, const Camera* camera) const override;
    void Draw(const Painter& painter) override;

protected:
    void Build(VertexList& mesh) override;
    const Texture* Picture() const override { return sprite ? sprite->GetTexture().get() : nullptr; }

private:
    void BuildSlices(VertexList& mesh) const;
    void BuildRing(VertexList& mesh) const;

    std::shared_ptr<Sprite> sprite;
    ImageFill fill = ImageFill::Whole;
    float fillAmount = 1;
    float leastAlpha = 0;
    const Texture* built = nullptr;  ///< for which the mesh was made; an atlas may come late
};

/// A whole texture, such as what a camera has drawn.
class RawImage : public Graphic {
public:
    static void Describe(TypeBuilder<RawImage>& type);

    const std::shared_ptr<Texture>& GetTexture() const { return texture; }
    void SetTexture(std::shared_ptr<Texture> value);
    glm::vec2 PreferredSize() override;

protected:
    void Build(VertexList& mesh) override;
    const Texture* Picture() const override { return texture.get(); }

private:
    std::shared_ptr<Texture> texture;
};

}  // namespace engine
