/*
 * Turns a reward into up to ten flying icons and pays it out as they land. Fly fills in missing
 * places, chooses what an arrival does to the player's data and splits the amount; SendIcon takes
 * an icon from the flock of its type and starts its flight. On landing the icon returns to the
 * flock before its part is paid. Clear completes all running flights, so their parts are paid at
 * once.
 */
#include "game/windows/hud/FlyPropUI.h"

#include <algorithm>

#include "core/utils/BigNumExtension.h"
#include "core/utils/RandomHelper.h"
#include "engine/motion/ObjectTweens.h"
#include "engine/ui/Graphic.h"
#include "game/base/GameNames.h"
#include "game/player/LevelControl.h"
#include "game/player/PlayerDataControl.h"
#include "game/windows/hud/Counters.h"
#include "game/windows/hud/OperationUI.h"
#include "ui/windows/UIModule.h"

namespace game {
namespace {

using Self = FlyPropUI;

constexpr int kMostIcons = 10;
/// A shop is left, or a new one stands open.
constexpr core::Message<> kCompleting[] = {GlobalEventType::Relax_LevelPass,
                                           GlobalEventType::CheckMapPassAndAllPackEntryTip};

// Big amounts go by steps: 99 gives 1 icon, 999 gives 4, 1000 gives 10. Others are divided by the
// display rate: at a rate of 10, 35 gives 3 icons, 5 still gives 1 and 500 is held at 10. A rate
// of 0 would divide by zero, so it means one icon.
int IconsFor(const FlyPropData& data)
{
    if (data.isBigProp) return data.propNumBigInteger < 100 ? 1 : data.propNumBigInteger < 1000 ? 4 : kMostIcons;
    return data.propDisplayRate == 0 ? 1 : std::clamp(data.propNum / data.propDisplayRate, 1, kMostIcons);
}

glm::vec3 PanelPlace()
{
    const auto* panel = ui::UIModule::I().GetUI<OperationUI>();
    return panel ? panel->GetDiamondPos() : glm::vec3(0);
}

// Types other than Diamond go to the gold counter. With no counter open the target is the origin.
glm::vec3 CounterPlace(FlyPropType type)
{
    if (type == FlyPropType::Diamond) return DiamondItem::Top() ? DiamondItem::Top()->GetIconPos() : glm::vec3(0);
    return GoldItem::Top() ? GoldItem::Top()->GetIconPos() : glm::vec3(0);
}

/// Aside, if it is to spread out, and then to the counter; it fades on the second half of its way there.
engine::Sequence FlightOf(engine::SceneObject& icon, const FlyPropData& data)
{
    engine::Sequence flight;
    if (data.isSpreadOut) {
        // Each axis gets its own offset between -flyRange and flyRange, added to the icon's start
        // by the relative tween.
        const auto anywhere = [&] { return core::RandomHelper::Random(-data.flyRange, data.flyRange); };
        const glm::vec3 aside(anywhere(), anywhere(), 0);
        flight.Append(engine::TweenLocalPosition(icon, aside, data.spreadOutTime).Relative());
    }
    flight.Append(engine::TweenPosition(icon, *data.toalPos, data.flyTime));
    if (auto* graphic = icon.GetComponentBelow<engine::Graphic>()) {
        // A reused icon was left at 0.2 by its last fade.
        graphic->SetAlpha(1);
        const float fade = data.flyTime * 0.5f;
        // The fade ends together with the flight: with 0.3 for spreading and 0.8 for flying it
        // starts at 0.7 and lasts 0.4.
        flight.Insert((data.isSpreadOut ? data.spreadOutTime : 0) + fade,
                      engine::Tween::To(*graphic, &engine::Graphic::Alpha, &engine::Graphic::SetAlpha, 0.2f, fade));
    }
    return flight;
}

}  // namespace

void FlyPropUI::Awake()
{
    for (const Flock* flock : {&gold, &diamonds, &activityGold})
        if (flock->original) flock->original->SetActive(false);
    listeners.Add<&Self::OnFlyProp>(this, GlobalEventType::FlyProp);
    for (const auto& message : kCompleting) listeners.Add<&Self::OnCompleteAll>(this, message);
}

void FlyPropUI::Dispose()
{
    // Completing the flights runs callbacks that use the player's data, so this is skipped once
    // that is gone.
    if (PlayerDataControl::Exists()) Clear();
    BaseUI::Dispose();
}

void FlyPropUI::Clear()
{
    // The list is emptied before the callbacks run, so a flight started by one of them goes into
    // the new list and doesn't disturb this loop.
    for (const engine::Tween& flight : std::exchange(flights, {})) flight.Complete();
}

void FlyPropUI::Fly(FlyPropData data)
{
    if (!data.startPos) data.startPos = PanelPlace();
    if (!data.toalPos) data.toalPos = CounterPlace(data.flyPropType);
    PlayerDataControl& player = PlayerDataControl::I();
    // Credited gold is already in the purse, so an arrival only refreshes the display. Otherwise
    // the whole sum is reported now and each arrival adds its part.
    if (data.flyPropType == FlyPropType::Gold && data.isCredited) {
        data.callBackBigInteger = [](const engine::BigInteger&) { PlayerDataControl::I().RefreshGold(); };
    } else if (data.flyPropType == FlyPropType::Gold) {
        if (data.propNumBigInteger != 0) player.ReportGetGold(data.propNumBigInteger);
        data.callBackBigInteger = [](const engine::BigInteger& part) { PlayerDataControl::I().AddGold(part, false); };
    }
    if (data.flyPropType == FlyPropType::Diamond) {
        // Unlike gold, diamonds are added in full before the flight; arrivals only refresh the
        // counter.
        if (!data.isCredited) player.AddDiamond(data.propNum, true, false);
        data.callBack = [](int) { PlayerDataControl::I().ChangeDiamondOnlyFreshUI(); };
    }

    const int icons = IconsFor(data);
    const engine::BigInteger whole = data.isBigProp ? data.propNumBigInteger : engine::BigInteger(data.propNum);
    // The last icon carries the remainder, so the parts add up to the whole: 1003 over 10 icons is
    // nine times 100 and then 103.
    const engine::BigInteger part = whole / icons, rest = whole - part * icons;
    for (int i = 0; i < icons; ++i) {
        const engine::BigInteger paid = i + 1 == icons ? part + rest : part;
        // The data is captured by copy because the flights outlast this call.
        SendIcon(data, i, [data, paid] {
            if (data.isBigProp)
                data.callBackBigInteger(paid);
            else
                data.callBack(static_cast<int>(paid.ToDouble()));
        });
    }
    data.flyCompletedCallBack();
    // Handles that test false are dropped here, or the list would grow with every reward.
    std::erase_if(flights, [](const engine::Tween& flight) { return !flight; });
}

void FlyPropUI::SendIcon(const FlyPropData& data, int number, engine::Callback<void()> arrived)
{
    constexpr float kBetweenIcons = 0.05f;
    // In an activity only the picture and its flock change; what is paid stays with the arrived
    // callback.
    const bool activityGold = data.flyPropType == FlyPropType::Gold && LevelControl::I().IsInActivity();
    const FlyPropType type = activityGold ? FlyPropType::ActivityGold : data.flyPropType;
    const engine::Ref<engine::SceneObject> icon = TakeIcon(type);
    if (!icon) return arrived();  // nobody is poorer for a missing picture
    icon->transform.SetLocalScale({data.scale, data.scale, 1});
    icon->transform.SetPosition(*data.startPos);
    // The reference is tested on landing because the icon may have been destroyed meanwhile; the
    // part is paid either way.
    const auto land = [this, icon, type, arrived] {
        if (icon) {
            icon->SetActive(false);
            FlockOf(type).idle.push_back(icon);
        }
        arrived();
    };
    const engine::Sequence flight = FlightOf(*icon, data);
    // Icons leave one after another: number 0 at once, number 9 after 0.45.
    flights.push_back(flight.Delayed(kBetweenIcons * static_cast<float>(number)).Unscaled().Then({this, land}));
}

// Reuses an idle icon before copying the template. The result is null if there is none to reuse
// and the template or its parent is missing.
engine::SceneObject* FlyPropUI::TakeIcon(FlyPropType type)
{
    Flock& flock = FlockOf(type);
    engine::SceneObject* icon = nullptr;
    if (!flock.idle.empty()) {
        icon = flock.idle.back().Get();
        flock.idle.pop_back();
    } else if (flock.original && flock.parent) {
        icon = &engine::SceneObject::Copy(*flock.original, {.parent = flock.parent.Get()});
    }
    if (icon) icon->SetActive(true);
    return icon;
}

}  // namespace game
