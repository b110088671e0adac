/*
 * Connects the interface layer to the rest of the program through shared registries.
 * RegisterUITypes installs the services and modules, AddUIContent lists the components,
 * shorthands, rules and tables that templates and content rely on, and AddUIActions offers two
 * text commands. The commands' handlers stand at the top: one opens a window by its class name,
 * the other switches the language. Both get their words as a list, which may be empty, and log an
 * error for an unknown name.
 */
#include "ui/UITypes.h"

#include "core/data/ContentTables.h"
#include "core/frame/GameStartEntry.h"
#include "engine/base/Log.h"
#include "engine/bridge/ObjectMessages.h"
#include "engine/tasks/Wait.h"
#include "ui/CoreServices.h"
#include "ui/events/ButtonScale.h"
#include "ui/events/ClickEvent.h"
#include "ui/events/DragEventListener.h"
#include "ui/events/LongPress.h"
#include "ui/input/Manager.h"
#include "ui/input/ModelClick.h"
#include "ui/input/ModelOutlet.h"
#include "ui/lang/GameFrameWorkLang.h"
#include "ui/lang/LanguageTables.h"
#include "ui/lang/MLangImage.h"
#include "ui/lists/DynamicList.h"
#include "ui/lists/Swiper.h"
#include "ui/pictures/AtlasLoader.h"
#include "ui/pictures/ReverseMark.h"
#include "ui/pictures/TextGradients.h"
#include "ui/pictures/UIHollowOutImage.h"
#include "ui/pictures/UIPolygonImage.h"
#include "ui/reddots/RedDotModule.h"
#include "ui/render/CustomDepthPassFeature.h"
#include "ui/render/PlanarReflectionsEffect.h"
#include "ui/screen/CameraAdjust.h"
#include "ui/screen/CanvasAdaptive.h"
#include "ui/screen/ScreenFitCamera.h"
#include "ui/view/OutletRule.h"
#include "ui/view/UIOutlet.h"
#include "ui/windows/AdaptiveBangs.h"
#include "ui/windows/ConfirmTips.h"
#include "ui/windows/UIModule.h"

namespace ui {
namespace {

/// Windows count on what the game has read by then.
engine::Task<> OpenInGame(UIModule& windows, std::string name, UIArgs given)
{
    // The coroutine can outlive the call that started it, so name and arguments are taken by
    // value; the window module is only referenced and must still exist after the wait.
    co_await engine::Until([] { return core::GameStartEntry::EnterGame; });
    // Looked up only after the wait, so a mistyped name is reported once the game has been
    // entered, not when the command is given.
    const engine::Type* type = UIModule::WindowTypes().Find(name);
    if (!type) co_return engine::Log::Error("there is no window {}", name);
    windows.Open(*type, std::move(given));
}

void OpenWindow(const std::vector<std::string>& arguments)
{
    UIArgs given;
    // Everything after the class name becomes one argument: the words "ShopUI", "big", "sale" open
    // ShopUI with the single text "big sale". Without further words the window gets no argument at
    // all.
    if (arguments.size() > 1)
        given.emplace_back(fmt::format("{}", fmt::join(arguments.begin() + 1, arguments.end(), " ")));
    // The task isn't awaited, so the command can't tell its caller whether the window opened; an
    // unknown name shows only in the log.
    OpenInGame(UIModule::I(), arguments.empty() ? "" : arguments[0], std::move(given));
}

void ChangeLanguage(const std::vector<std::string>& arguments)
{
    const std::string name = arguments.empty() ? "" : arguments[0];
    const auto language = engine::ParseEnum<core::ELangType>(name);
    // Returns here on a match, so the error below is for names that the enum doesn't have.
    if (language) return LangModule::I().SetLangType(*language);
    engine::Log::Error("there is no language {}", name);
}

}  // namespace

void RegisterUITypes()
{
    // Static because the port is given a pointer to it, which must stay valid after this function
    // returns.
    static CoreServices services;
    core::Port<core::WindowsPort>::Install(&services);
    core::GameFrameEntry::ModuleTypes().Add<LangModule, RedDotModule, UIModule>();
    // Ties the message name to the method, so that a hold can reach ButtonScale without the sender
    // knowing the class.
    engine::ObjectMessages::Get().Add<&ButtonScale::OnHold>("OnHold");
    // Appends without looking for an earlier one: a second call would leave two of these passes in
    // the renderer.
    engine::SceneRenderer::Get().features.push_back(std::make_unique<CustomDepthPassFeature>());
}

void AddUIContent(engine::ContentTypes& types)
{
    types.components.Add<AdaptiveBangs, AtlasLoader, SpriteAtlasList, UIOutlet>();
    types.components.Add<ButtonScale, ClickEvent, DragEventListener, EventListener, LongPressEventTrigger,
                         LongPressOrClickEventTrigger>();
    types.components.Add<CameraAdjust, Manager, ModelClick, ModelOutlet>();
    types.components.Add<DynamicList, Swiper, SwiperItem>();
    types.components.Add<PlanarReflectionsEffect>();
    types.components.Add<UILangText, RichLangText, GFUILangText, MLangImage>();
    types.components.Add<CanvasAdaptive, ReverseMark, ScreenFitCamera, TextVerticalGradientThreeColor,
                         TextVerticalGradientTwoColor, UIHollowOutImage, UIPolygonImage>();
    types.shorthands.push_back(OutletShorthand());
    types.rules.push_back(WantsOneOutletOfAName());
    types.rules.push_back(ConfirmTips::Rule());
    // These go into the core's shared table list, not into the types passed in, so the call has an
    // effect beyond its argument.
    core::TableTypes::Get().Add({core::TableOf<LangData>(core::TableForm::Datas, "LanguageConfig"),
                                 core::TableOf<ImageData>(core::TableForm::Datas, "MLanguageImageConfig"),
                                 GameFrameWorkLang::Table()});
}

void AddUIActions(engine::Actions& actions)
{
    // The words that follow "window" arrive in OpenWindow as its list, class name first.
    actions.Add({"window", "CLASS [TEXT]: opens a window with this argument", &OpenWindow});
    actions.Add({"language", "NAME: ZH_CN, EN, AR …", &ChangeLanguage});
}

}  // namespace ui
