#pragma once

#include "debug/gallery/GalleryPage.h"

namespace debug {

/// A button for each thing that the platform can do when it is clicked, as the settings have them; those that it
/// doesn't offer are hidden.
class PlatformPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<PlatformPage>& type)
    {
        type.Name("Gallery.PlatformPage").Base<GalleryPage>();
    }
    void Dispose() override;

protected:
    void Awake() override;

private:
    void ShowHealth();
};

}  // namespace debug
