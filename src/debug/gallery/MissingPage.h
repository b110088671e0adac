#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Toggle.h"

namespace debug {

class ShelfWithGap;

/// What happens where content is missing: a window whose bundle can be taken away and put back, and a picture, a
/// texture and a text that don't exist.
class MissingPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<MissingPage>& type)
    {
        type.Name("Gallery.MissingPage").Base<GalleryPage>();
    }
    void Dispose() override;
    bool LogsErrors() const override { return true; }

protected:
    void Awake() override;

private:
    void SetThere(bool there, engine::Toggle&);
    void AskForMore();
    std::shared_ptr<ShelfWithGap> shelf;
};

}  // namespace debug
