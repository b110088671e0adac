#include "game/windows/tips/HudTipUI.h"

#include "game/windows/tips/TipItems.h"

namespace game {
namespace {

struct Kind {
    const char* original;
    const char* parent;
    std::unique_ptr<ui::BaseItem> (*make)();
};

template <class T>
std::unique_ptr<ui::BaseItem> Make()
{
    return std::make_unique<T>();
}

const Kind* KindOf(UITipType type)
{
    static constexpr Kind waiting{"WaitingItem", "FoodWaitings", &Make<WaitingItem>};
    static constexpr Kind machine{"KitchenwareTagItem", "KitchenwareTips", &Make<KitchenwareTagItem>};
    static constexpr Kind order{"FoodDetailItem", "Orders", &Make<FoodDetailItem>};
    static constexpr Kind earns{"TxtEarnItem", "Earns", &Make<TxtEarnItem>};
    switch (type) {
        case UITipType::Waiting:
            return &waiting;
        case UITipType::KitchenwareInfo:
            return &machine;
        case UITipType::OrderInfo:
            return &order;
        case UITipType::EarnsInfo:
            return &earns;
    }
    return nullptr;
}

constexpr UITipType kKinds[] = {UITipType::Waiting, UITipType::KitchenwareInfo, UITipType::OrderInfo,
                                UITipType::EarnsInfo};

}  // namespace

void HudTipUI::Awake()
{
    for (const UITipType type : kKinds)
        if (engine::SceneObject* original = Get(KindOf(type)->original)) original->SetActive(false);
}

std::unique_ptr<ui::BaseItem> HudTipUI::ProduceItem(UITipType type) const
{
    const Kind* kind = KindOf(type);
    engine::SceneObject* original = kind ? Get(kind->original) : nullptr;
    engine::SceneObject* parent = kind ? Get(kind->parent) : nullptr;
    if (!original || !parent) return nullptr;
    auto item = kind->make();
    item->Instantiate(*original, *parent);
    return item;
}

}  // namespace game
