#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Image.h"

namespace engine {

/// A figure put together from pictures on a canvas, which clips move by name. In each of its skins they look different:
///
///     "PictureAnimator": {
///       "states": [{ "name": "Open", "clip": "UI/Store/OpenBox" }],
///       "skins": [{ "name": "wood", "pictures": { "Body/Lid": "UIAtlas/OpenBox:wood_lid" } }] }
class PictureAnimator : public Animator {
public:
    struct Skin {
        std::string name;
        std::map<std::string, std::shared_ptr<Sprite>> pictures;  ///< by the path of their image
        static void Describe(TypeBuilder<Skin>& type)
        {
            type.Name("Engine.PictureSkin").Field<&Skin::name>("name").Field<&Skin::pictures>("pictures");
        }
    };
    static void Describe(TypeBuilder<PictureAnimator>& type)
    {
        type.Name("Engine.PictureAnimator").Base<Animator>().Field<&PictureAnimator::skins>("skins");
    }

    /// An unknown skin changes nothing, nor does a picture without an image.
    void SetSkin(std::string_view name);

    std::vector<Skin> skins;
};

}  // namespace engine
