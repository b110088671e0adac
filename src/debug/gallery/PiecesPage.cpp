/*
 * Dresses four cats on one stage in the pieces chosen from three dropdowns. `worn` holds one id
 * for each kind; a choice changes its entry, and `Dress` then puts the whole set on every cat and
 * the hat on the reward. A slider turns the cats together.
 */
#include "debug/gallery/PiecesPage.h"

#include "engine/base/Format.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Slider.h"
#include "game/base/ConfigMgr.h"
#include "game/progression/decorations/DecorationChange.h"
#include "game/shop/roles/AnimationPlayable.h"
#include "ui/extension/UIExtension.h"
#include "ui/lang/LangModule.h"

namespace debug {
namespace {

using game::AnimationType;
using game::DecorationType;

// Each name is that of an object below the stage's cat. All four have to exist, as the results of
// `Find` are used untested.
constexpr std::pair<const char*, AnimationType> kCats[] = {{"Stands", AnimationType::Idle},
                                                           {"Runs", AnimationType::Run},
                                                           {"Serves", AnimationType::Beauty},
                                                           {"Sits", AnimationType::Set}};

}  // namespace

void PiecesPage::Awake()
{
    // Comes first, since `Dress` and the animations below need the cats.
    stage = CatStage::Build(*stageOriginal, *floor);
    reward.Bind();
    reward.SetDisplayAdditionPropertyState(false);
    Offer(cloth, DecorationType::Cloth, 5);
    Offer(hat, DecorationType::Hat, 5);
    Offer(handhold, DecorationType::Handhold, 2);
    // Once, after the three offers, when `worn` has a piece of each kind.
    Dress();
    for (const auto& [cat, does] : kCats) stage->Cat().Find(cat)->GetComponent<game::AnimationPlayable>()->Play(does);
    ui::UIExtension::AddChange(turn, engine::Callback<void(float)>::To<&PiecesPage::Turn>(this));
}

void PiecesPage::Dispose()
{
    // The page built the stage, so it takes it away, too.
    if (stage) stage->GetObject().Destroy();
    reward.Dispose();
    GalleryPage::Dispose();
}

void PiecesPage::Offer(const engine::Ref<engine::Dropdown>& choice, DecorationType kind, int chosen)
{
    std::vector<int> ids;
    choice->ClearOptions();
    for (const auto& [id, row] : game::ConfigMgr::Instance().dicDecoration) {
        // The thousands of an id tell its kind: 3005 / 1000 is 3, so it belongs to the kind with
        // value 3.
        if (id / 1000 != int(kind)) continue;
        ids.push_back(id);
        choice->AddOption(ui::LangModule::I().Get(row.DecrorationName));
    }
    // `chosen` counts from 0 and isn't checked: 5 needs at least six pieces of this kind.
    worn[kind] = ids[chosen];
    // Set before the listener is added, so that this doesn't dress the cats while other kinds are
    // still to come.
    choice->SetValue(chosen);
    // Takes a copy of `ids`, which ends with this method; places in the dropdown and in `ids`
    // match, as both were filled together.
    const auto change = [this, kind, ids](int place) {
        worn[kind] = ids[place];
        Dress();
    };
    ui::UIExtension::AddChange(choice, {this, change});
}

void PiecesPage::Dress()
{
    // The hat's id goes into the middle: 2005 would give "1_2005_5".
    reward.SetPropData(engine::Format("1_{0}_5", worn[DecorationType::Hat]));
    std::vector<int> ids;
    for (const auto& [kind, id] : worn) ids.push_back(id);
    for (const auto& [cat, does] : kCats) game::DecorationChange::DecorateCat(*stage->Cat().Find(cat), ids);
}

void PiecesPage::Turn(float degrees) const
{
    // The slider's value is added to a half turn: 0 gives 180 degrees, 90 gives 270.
    for (const auto& [cat, does] : kCats) stage->Cat().Find(cat)->transform.SetLocalEuler({0, 180 + degrees, 0});
}

}  // namespace debug
