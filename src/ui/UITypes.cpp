#include "ui/UITypes.h"

#include "ui/CoreServices.h"
#include "ui/events/ButtonScale.h"
#include "ui/events/ClickEvent.h"
#include "ui/events/DragEventListener.h"
#include "ui/events/LongPress.h"
#include "ui/lang/MLangImage.h"
#include "ui/pictures/ReverseMark.h"
#include "ui/pictures/TextGradients.h"
#include "ui/pictures/UIHollowOutImage.h"
#include "ui/pictures/UIPolygonImage.h"
#include "ui/screen/CanvasAdaptive.h"
#include "ui/screen/ScreenFitCamera.h"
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
    types.components.Add<CanvasAdaptive, ReverseMark, ScreenFitCamera, TextVerticalGradientThreeColor,
                         TextVerticalGradientTwoColor, UIHollowOutImage, UIPolygonImage>();
    types.shorthands.push_back(OutletShorthand());
}

}  // namespace ui
