#pragma once

#include "debug/gallery/GalleryPage.h"

namespace debug {

/// A question whose answer asks the next one, the overlay for waiting, and the black cover during a pause.
class QuestionsPage : public GalleryPage {
public:
    static void Describe(engine::TypeBuilder<QuestionsPage>& type)
    {
        type.Name("Gallery.QuestionsPage").Base<GalleryPage>();
    }
    void Dispose() override;

protected:
    void Awake() override;

private:
    using Action = engine::Callback<void()>;
    Action Say(const char* line);
    void Ask();
    void AskToReconnect();
    engine::Task<> Wait();
    void Cover();
    void Uncover();
    void GoOn();
    void CountTap();
    int taps = 0;
};

}  // namespace debug
