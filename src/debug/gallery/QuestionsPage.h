#pragma once

#include "debug/gallery/GalleryPage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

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

    ui::Outlet<engine::Label> tapsText{this, "TxtTaps"};
    ui::Outlet<engine::Button> askButton{this, "BtnAsk"}, reconnectButton{this, "BtnReconnect"},
        waitButton{this, "BtnWait"}, coverButton{this, "BtnCover"}, tapButton{this, "BtnTap"};
    int taps = 0;
};

}  // namespace debug
