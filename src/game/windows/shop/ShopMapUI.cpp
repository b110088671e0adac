#include "game/windows/shop/ShopMapUI.h"

#include "core/data/Lang.h"
#include "engine/base/Format.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/tasks/Wait.h"
#include "game/base/ConfigMgr.h"
#include "game/base/ExtensionMethod.h"
#include "game/player/LevelControl.h"
#include "game/shop/map/ElementManager.h"
#include "ui/extension/UIExtension.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

constexpr float kBounce = 200;

float HeightOf(const engine::SceneObject* map, const char* part)
{
    const engine::SceneObject* object = map ? map->Find(part) : nullptr;
    return object ? object->GetComponent<engine::RectTransform>()->Height() : 0;
}

void SetShopState(engine::SceneObject& shop, bool isOpen, const std::string& name)
{
    for (const char* part : {"ImgLine", "ImgBg"})
        if (engine::SceneObject* object = shop.Find(part)) object->SetActive(isOpen);
    ui::UIExtension::SetGray(shop.GetComponent<engine::Image>(), !isOpen);
    if (auto* text = shop.GetComponentBelow<engine::Label>()) text->SetText(name);
}

}  // namespace

ShopMapUI::ShopMapUI()
{
    UINode = ui::EUINode::UITip;
    OpenAnim = ui::EUIAnim::FadeIn;
    CloseAnim = ui::EUIAnim::FadeOut;
}

void ShopMapUI::Awake()
{
    ui::UIExtension::AddClick(closeButton, ui::UIExtension::Action::To<&ShopMapUI::CloseSelf>(this));
    LoadShopMap();
}

void ShopMapUI::Dispose()
{
    if (load) load->Release();
    BaseUI::Dispose();
}

engine::Task<> ShopMapUI::LoadShopMap()
{
    const std::string path = engine::Format("Prefabs/ShopMap/Map{0}Root", LevelControl::I().CurChapterID());
    load = resources::UILoads::Get().LoadPrefab(path);
    co_await engine::Done(load);
    engine::SceneObject* map = load->Instantiate(true);
    if (!map) co_return;  // or the window has gone
    map->SetParent(root.Get());
    ExtensionMethod::Reset(map->transform, 1);
    m_mapRect = map->GetComponent<engine::RectTransform>();
    ShowShops();
    MeasureMap();
}

void ShopMapUI::MeasureMap()
{
    const engine::SceneObject* map = &m_mapRect->GetObject();
    const float hidden = (HeightOf(map, "BG") - ElementManager::UISize().y) / 2;
    m_upLimit = hidden - HeightOf(map, "BG/Down");
    m_downLimit = hidden - HeightOf(map, "BG/Top");
    if (hidden <= 0 || !touch) return;
    touch->OnDragEvent.Add(TouchImage::Handler::To<&ShopMapUI::OnMapDrag>(this));
    touch->OnPointerUpEvent.Add(TouchImage::Handler::To<&ShopMapUI::OnMapDragEnd>(this));
}

void ShopMapUI::ShowShops() const
{
    const engine::SceneObject* shops = m_mapRect->GetObject().Find("Shops");
    int number = 0;
    for (const auto& [id, level] : ConfigMgr::Instance().dicLevel) {
        if (!shops || level.ChapterID != LevelControl::I().CurChapterID()) continue;
        engine::SceneObject* shop = shops->Find(engine::Format("Shop{0}", ++number));
        const bool isOpen = LevelControl::I().CurLevelId() >= id;
        if (shop) SetShopState(*shop, isOpen, isOpen ? core::Lang{level.ShopName}.Value() : "");
    }
}

void ShopMapUI::OnMapDrag(const engine::PointerEvent& event)
{
    // By as much as a finger moves it at 60 frames a second.
    constexpr float kSpeed = 100.0f / 60;
    const float drag = event.delta.y * ui::UIModule::I().UnitsPerPixel();
    const float wanted = m_mapRect->AnchoredPosition().y + drag * kSpeed;
    const float y = std::clamp(wanted, -std::max(m_downLimit, 0.0f), std::max(m_upLimit, 0.0f));
    m_bounceOffset = wanted == y ? 0 : wanted > y ? -kBounce : kBounce;
    m_mapRect->SetAnchoredPosition({0, y});
}

void ShopMapUI::OnMapDragEnd(const engine::PointerEvent&)
{
    constexpr float kSeconds = 0.5f;
    const float back = std::exchange(m_bounceOffset, 0);
    if (back != 0) engine::TweenLocalPosition(m_mapRect->GetObject(), engine::Along::Y, back, kSeconds).Relative();
}

}  // namespace game
