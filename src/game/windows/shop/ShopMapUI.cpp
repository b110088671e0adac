/*
 * Loads the map of the current chapter, marks which of its shops were reached and lets a tall map
 * be dragged up and down. Awake starts the loading without waiting, so the window can appear
 * before its map. Once the prefab is there, the shops are filled in and the map is measured, and
 * only then may drag handlers be attached. They share the limits and the bounce offset, which each
 * drag sets and the release uses up.
 */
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

}  // namespace

void TownShop::SetState(bool isOpen, const std::string& shopName) const
{
    line.SetActive(isOpen);
    sign.SetActive(isOpen);
    ui::UIExtension::SetGray(gameObject->GetComponent<engine::Image>(), !isOpen);
    nameText->SetText(shopName);
}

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
    // Lets go of the prefab even if the map never appeared.
    if (load) load->Release();
    BaseUI::Dispose();
}

engine::Task<> ShopMapUI::LoadShopMap()
{
    const std::string path = engine::Format("Prefabs/ShopMap/Map{0}Root", LevelControl::I().CurChapterID());
    load = resources::UILoads::Get().LoadPrefab(path);
    co_await engine::Done(load);
    engine::SceneObject* object = load->Instantiate(true);
    if (!object) co_return;  // or the window has gone
    object->SetParent(root.Get());
    ExtensionMethod::Reset(object->transform, 1);
    map.InstantiateNoNewItem(*object);
    m_mapRect = map.rectTransform;
    ShowShops();
    MeasureMap();
}

void ShopMapUI::MeasureMap()
{
    // Half of what the ground is taller than the view. A ground of 2400 in a view of 1920 hides
    // 240 at each end; a bottom strip of 100 leaves 140 as the upper limit.
    const float hidden = (map.ground->Height() - ElementManager::UISize().y) / 2;
    m_upLimit = hidden - map.bottom->Height();
    m_downLimit = hidden - map.top->Height();
    // A map that fits gets no handlers and so stays still.
    if (hidden <= 0 || !touch) return;
    touch->OnDragEvent.Add(TouchImage::Handler::To<&ShopMapUI::OnMapDrag>(this));
    touch->OnPointerUpEvent.Add(TouchImage::Handler::To<&ShopMapUI::OnMapDragEnd>(this));
}

void ShopMapUI::ShowShops()
{
    int number = 0;
    for (const auto& [id, level] : ConfigMgr::Instance().dicLevel) {
        if (level.ChapterID != LevelControl::I().CurChapterID()) continue;
        // The number also rises when a place is missing, so "Shop3" remains the third level of the
        // chapter in table order.
        engine::SceneObject* place = map.shops->Find(engine::Format("Shop{0}", ++number));
        if (!place) continue;
        shops.push_back(std::make_unique<TownShop>());
        shops.back()->InstantiateNoNewItem(*place);
        // At level 5, shops 4 and 5 are open while 6 is gray and nameless.
        const bool isOpen = LevelControl::I().CurLevelId() >= id;
        shops.back()->SetState(isOpen, isOpen ? core::Lang{level.ShopName}.Value() : "");
    }
}

void ShopMapUI::OnMapDrag(const engine::PointerEvent& event)
{
    // By as much as a finger moves it at 60 frames a second.
    constexpr float kSpeed = 100.0f / 60;
    const float drag = event.delta.y * ui::UIModule::I().UnitsPerPixel();
    const float wanted = m_mapRect->AnchoredPosition().y + drag * kSpeed;
    // A negative limit counts as 0. With 140 as the upper limit, a wanted 200 stops at 140.
    const float y = std::clamp(wanted, -std::max(m_downLimit, 0.0f), std::max(m_upLimit, 0.0f));
    // Points away from the end that was passed: beyond the upper limit it is -200, and within the
    // limits it is 0.
    m_bounceOffset = wanted == y ? 0 : wanted > y ? -kBounce : kBounce;
    m_mapRect->SetAnchoredPosition({0, y});
}

void ShopMapUI::OnMapDragEnd(const engine::PointerEvent&)
{
    constexpr float kSeconds = 0.5f;
    // Cleared as it is read, so a later tap without a drag can't bounce the map again.
    const float back = std::exchange(m_bounceOffset, 0);
    if (back != 0) engine::TweenLocalPosition(m_mapRect->GetObject(), engine::Along::Y, back, kSeconds).Relative();
}

}  // namespace game
