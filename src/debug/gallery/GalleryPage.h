#pragma once

#include "ui/view/BaseItem.h"

namespace debug {

/// One page of the gallery: a part of the interface that one can try by hand.
///
/// Its template lies at "UI/Gallery/" + its class. What it has to say goes through `Report`, so that whoever tries it
/// sees whether it does what it should.
class GalleryPage : public ui::BaseItem {
public:
    static void Describe(engine::TypeBuilder<GalleryPage>& type)
    {
        type.Name("Gallery.GalleryPage").Base<ui::BaseItem>();
    }

    /// Whether trying it out writes errors into the log.
    virtual bool LogsErrors() const { return false; }
    /// Whether it shows something of the scene: then nothing of the gallery lies behind it.
    virtual bool ShowsScene() const { return false; }

    /// All pages, in their order.
    static const engine::TypeTable& All();

    engine::Callback<void(const std::string&)> Report;  ///< a line below the page and in the log
};

}  // namespace debug
