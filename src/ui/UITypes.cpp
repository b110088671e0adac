#include "ui/UITypes.h"

#include "ui/CoreServices.h"
#include "ui/events/ButtonScale.h"
#include "ui/events/ClickEvent.h"
#include "ui/events/DragEventListener.h"
#include "ui/events/LongPress.h"
#include "ui/lang/MLangImage.h"
#include "ui/view/UIOutlet.h"
#include "ui/windows/UIModule.h"

namespace ui {

void RegisterUITypes()
{
    static CoreServices services;
    core::Port<core::WindowsPort>::Install(&services);
    core::GameFrameEntry::ModuleTypes().Add<LangModule, UIModule>();
}

void AddUIContent(engine::ContentTypes& types)
{
    types.components.Add<SpriteAtlasList, UIOutlet>();
    types.components.Add<ButtonScale, ClickEvent, DragEventListener, EventListener, LongPressEventTrigger,
                         LongPressOrClickEventTrigger>();
    types.components.Add<UILangText, RichLangText, GFUILangText, MLangImage>();
    types.shorthands.push_back(OutletShorthand());
}

}  // namespace ui
